// Which agency and which channel brought the player here. They go with every login and registration.
#pragma once

#include <string>

class AgencyManager {
public:
  // An empty channel code stands for the default one and leaves the old code; an empty agency leaves the old agency.
  void setNowAgency(const std::string& channelCode, const std::string& agency, bool useDefault) {
    useDefault_ = channelCode.empty() || useDefault;
    if (!channelCode.empty()) channelCode_ = channelCode;
    if (!agency.empty()) agency_ = agency;
  }
  void setNowChannelCode(const std::string& code) {
    if (!code.empty()) setNowAgency(code, agency_, false);
  }

  const std::string& getNowChannelCode() const { return channelCode_; }
  const std::string& getNowAgency() const { return agency_; }
  bool useDefault() const { return useDefault_; }

private:
  std::string channelCode_, agency_;
  bool useDefault_ = false;
};
