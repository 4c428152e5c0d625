// The services of a session: a row for each, in the order in which they are made and take part in a login.
//
// The rows and their names are fixed. A room fills one from its door (`registerService` in shell/door.h); a row that
// nobody has filled gets a stand-in, which answers the login at once.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

class QOR;
class Service;

class ServiceTable {
public:
  using Make = std::function<std::unique_ptr<Service>(QOR&)>;

  // Throws std::logic_error when there is no row of that name, or it is filled already.
  void fill(const std::string& row, Make make);

  // Makes them all, one after the other, and sets the facade's short ways to them (`user`, `slot` …) as it goes.
  void makeAll(QOR& qor, std::vector<std::unique_ptr<Service>>& made) const;

private:
  std::map<std::string, Make> filled_;
};
