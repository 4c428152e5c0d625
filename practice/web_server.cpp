#include "practice/web_server.h"

#include <openssl/ssl.h>
#include <sys/socket.h>

#include <future>
#include <stdexcept>

#include "engine/base/log.h"
#include "practice/http_library.h"

namespace practice {
namespace {

// A silent server is one whose client has lost patience long before these seconds are over.
constexpr double silence = 60;

// The route within the server: "/prefab/getGameInfo" and "//prefab/getGameInfo" are the same one.
std::string routeOf(const httplib::Request& request) {
  std::string route;
  for (const char letter : request.path) {
    if (letter != '/' || (!route.empty() && route.back() != '/')) route += letter;
  }
  if (route.ends_with('/')) route.pop_back();
  return route;
}

const char* typeOf(const std::string& name) {
  if (name.ends_with(".json")) return "application/json";
  if (name.ends_with(".png") || name.ends_with("/picture")) return "image/png";
  if (name.ends_with(".html")) return "text/html; charset=utf-8";
  return "application/octet-stream";
}

// A thread for each connection, so that those that wait on purpose, or for a client that has given up, are in nobody's
// way.
class ThreadForEach : public httplib::TaskQueue {
public:
  void enqueue(std::function<void()> answer) override {
    const auto isOver = [](const auto& one) { return one.wait_for(std::chrono::seconds(0)) == std::future_status::ready; };
    std::erase_if(open_, isOver);
    open_.push_back(std::async(std::launch::async, std::move(answer)));
  }
  void shutdown() override { open_.clear(); }  // waits for them

private:
  std::vector<std::future<void>> open_;
};

// The socket of the connection that this thread serves.
thread_local int line = -1;

void noteLine(const SSL* connection, int event, int) {
  if (event & SSL_CB_HANDSHAKE_DONE) line = SSL_get_fd(connection);
}

// The client gets nothing more, not even a farewell: as when a phone changes its network.
void cutLine() { ::shutdown(line, SHUT_RDWR); }

}  // namespace

WebServer::WebServer(Backend& backend, const Identity& identity, int port, bool keepsLines, Order order)
    : backend_(backend), order_(std::move(order)) {
  server_ = std::make_unique<httplib::SSLServer>([&](SSL_CTX& context) {
    show(identity, &context);
    SSL_CTX_set_info_callback(&context, noteLine);
    return true;
  });
  server_->set_keep_alive_max_count(keepsLines ? 100 : 1);
  server_->set_tcp_nodelay(true);
  server_->new_task_queue = [] { return new ThreadForEach; };
  server_->set_socket_options([](int socket) {
    const int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  });
  server_->Post("/+avatars/+upload", [this](const auto& request, auto& response, const auto& read) {
    takeUpload(request, response, read);
  });
  server_->Post(".*", [this](const auto& request, auto& response) { answer(request, response); });
  server_->Get(".*", [this](const auto& request, auto& response) { sendFile(request, response); });

  port_ = port == 0 ? server_->bind_to_any_port("127.0.0.1") : server_->bind_to_port("127.0.0.1", port) ? port : -1;
  if (port_ < 0) throw std::runtime_error("the web server's port " + std::to_string(port) + " is taken");
}

WebServer::~WebServer() {
  {
    const std::lock_guard lock(mutex_);
    closing_ = true;
  }
  wakeUp_.notify_all();
  server_->stop();
  if (thread_.joinable()) thread_.join();
}

void WebServer::start() {
  thread_ = std::thread([this] { server_->listen_after_bind(); });
  while (!server_->is_running()) std::this_thread::yield();
}

void WebServer::answer(const httplib::Request& request, httplib::Response& response) {
  Call call{.road = "web", .route = routeOf(request), .body = JSON::Parse(request.body)};
  Answer answer;
  if (call.route == "practice") {
    answer.text = order_(call.body).ToString();
  } else {
    answer = backend_.answer(call);
  }
  if (answer.fault == "cut") return cutLine();
  pause(transferOf(request), answer.fault == "silence" ? silence : answer.delay);
  response.status = answer.status;
  response.set_content(answer.text, "application/json");
}

void WebServer::takeUpload(const httplib::Request& request, httplib::Response& response,
                           const httplib::ContentReader& read) {
  const std::string route = routeOf(request);
  backend_.see({route, ""});
  const Fault fault = backend_.strike(route).value_or(Fault{});
  std::map<std::string, std::string> form;
  std::string* field = nullptr;
  const bool arrived = request.is_multipart_form_data() && read(
      [&](const httplib::MultipartFormData& next) {
        field = &form[next.name];
        return true;
      },
      [&](const char* bytes, std::size_t count) {
        field->append(bytes, count);
        return fault.kind != "cut";
      });
  if (fault.kind == "cut") return cutLine();
  pause(transferOf(request), fault.kind == "silence" ? silence : fault.seconds);
  if (arrived && fault.kind != "refuse" && backend_.takePicture(form["gid"], form["avatarUpload"])) {
    response.set_content("{}", "application/json");
  } else {
    response.status = 403;
  }
}

void WebServer::sendFile(const httplib::Request& request, httplib::Response& response) {
  const std::string path = routeOf(request);
  backend_.see({path, ""});
  const Fault fault = backend_.strike(path).value_or(Fault{});
  if (fault.kind == "cut") return cutLine();
  auto content = fault.body.empty() ? backend_.file(path, fault.sample) : fault.body;
  if (!content || fault.kind == "missing") {
    if (!content) logWarning("practice has no file ", path);
    response.status = 404;
  } else if (fault.kind == "stop" || fault.kind == "slow") {
    sendBadly(std::move(*content), fault, transferOf(request), response);
  } else {
    if (fault.kind == "short") content->resize(content->size() / 2);
    pause(transferOf(request), fault.kind == "silence" ? silence : fault.seconds);
    response.set_content(*content, typeOf(path));
  }
}

void WebServer::sendBadly(std::string content, const Fault& fault, const Underway& transfer,
                          httplib::Response& response) {
  const std::size_t size = content.size(), pieces = 20;
  const bool stops = fault.kind == "stop";
  const double wait = stops ? 0 : fault.seconds / pieces;
  const auto send = [=, this, content = std::move(content)](std::size_t at, std::size_t left, httplib::DataSink& sink) {
    if (stops && at >= size / 2) {
      pause(transfer, silence);
      return false;
    }
    if (!pause(transfer, wait)) return false;
    const std::size_t piece = std::min(left, size / pieces + 1);
    transfer.sent(static_cast<std::int64_t>(piece));
    return sink.write(content.data() + at, piece);
  };
  response.set_content_provider(size, "application/octet-stream", send);
}

Underway WebServer::transferOf(const httplib::Request& request) const {
  return Underway::between(backend_.timers().lockstep(), request.remote_port, port_);
}

bool WebServer::pause(const Underway& transfer, double seconds) {
  std::unique_lock lock(mutex_);
  if (seconds <= 0) return !closing_;
  const auto isOver = std::make_shared<bool>(false);
  backend_.timers().after(seconds, [this, transfer, isOver] {
    const std::lock_guard waking(mutex_);
    transfer.hold();
    *isOver = true;
    wakeUp_.notify_all();
  });
  transfer.release();
  wakeUp_.wait(lock, [&] { return *isOver || closing_; });
  return !closing_;
}

}  // namespace practice
