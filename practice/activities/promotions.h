// The list of activities, the lottery, and the pictures of banners and posters.
//
// The times of the list count from the beginning of the week, so its activities are new once a week. The lottery is
// drawn each midnight. Pictures are the recipes of "promotions.pictures.xml", each served as NAME.png.
#pragma once

#include <map>

#include "engine/layouts/data.h"
#include "practice/core/domain.h"

namespace practice {

class Promotions : public Domain {
public:
  explicit Promotions(World& world);

  // The address of a small page for the browser (practice/store/pay_page.h).
  std::string notice(const std::string& name) const;

private:
  JSON list(Call& call);
  JSON tickets(Call& call);
  const std::string& drawn(const DataElement& picture);

  DataElement recipes_;
  std::map<std::string, std::string> pngs_;  // by name
};

}  // namespace practice
