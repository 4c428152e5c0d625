/*
 * Learns the device's channel and agency in two requests, first the visit and then the question,
 * and passes them to the agency manager.
 */
#include "account/startup/proxy_web.h"

#include "engine/engine.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/services/agency_manager.h"

void proxyWeb::Install(std::function<void()> next) {
  const JSON proxy = global().config.appIntroduce_json["auth"]["proxy"].json();
  if (!proxy) return next();
  answer_.onlineHash = proxy["hash"].str();
  answer_.readKept();
  answer_.get([this, proxy](const Completion& fetched) { query(proxy, fetched); },
              [next = std::move(next)](int error, const JSON& answer) {
                const JSON::Value& data = answer["data"];
                AgencyManager& agency = global().agencyManager;
                // On an error the agency stays as it was, but `next` is called all the same.
                if (error == 0) agency.setNowAgency(data["channelCode"].text(), data["agency"].text(), false);
                next();
              });
}

void proxyWeb::query(const JSON& proxy, const Completion& fetched) {
  const std::string device = engine().installation("Device0");
  const auto take = [self = Ref(this), fetched](const JSON& document) {
    if (self) fetched(document ? 0 : -1, document);
  };
  const auto ask = [address = proxy["getProxyID"].str() + device, take] {
    global().config.getClientConfigJSON(address, take);
  };
  // The result of the visit is ignored: the question follows after "delay" even if the page didn't
  // come. The Ref drops it if the component has gone meanwhile.
  const auto visited = [self = Ref(this), wait = proxy["delay"].d(), ask](const std::optional<std::string>&) {
    if (self) self->after(wait, ask);
  };
  global().config.getClientConfigWWW(proxy["deviceID"].str() + device, visited);
}
