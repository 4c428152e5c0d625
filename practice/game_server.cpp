#include "practice/game_server.h"

#include <asio.hpp>
#include <asio/ssl.hpp>
#include <thread>

#include "engine/base/log.h"
#include "session/socket/pomelo.h"

namespace practice {

using asio::ip::tcp;
using pomelo::PackageType;

// What the connections share. All but the constructor runs on its thread.
struct GameServer::Hall {
  Hall(Backend& backend_, const Options& options_);

  void accept();
  // Calls an operation of every connection, in the server's thread.
  template <class Act> void each(Act act);

  Backend& backend;
  const Options options;
  pomelo::RouteDictionary routes;
  JSON greeting;
  asio::io_context io;
  asio::ssl::context tls{asio::ssl::context::tls_server};
  tcp::acceptor acceptor;
  std::vector<std::weak_ptr<Connection>> connections;
  std::thread thread;
};

class GameServer::Connection : public std::enable_shared_from_this<Connection> {
public:
  Connection(tcp::socket socket, Hall& hall)
      : hall_(hall), stream_(std::move(socket), hall.tls), signOfLife_(hall.io) {}

  void start();
  void push(const std::string& route, const std::string& body);
  void kick(const std::string& reason);
  void cut();
  void silence() { silent_ = true; }

private:
  void read();
  void receive(const pomelo::Package& package);
  void greet();
  void beat();
  void answer(const pomelo::Message& request);
  void leaveElsewhere();
  void send(PackageType type, const std::string& body);
  void sendMessage(const pomelo::Message& message);
  void write();
  void end();
  void expectSignOfLife();
  // Calls it later, unless the connection has been closed by then.
  template <class Act> void after(double seconds, Act act);

  Hall& hall_;
  asio::ssl::stream<tcp::socket> stream_;
  asio::steady_timer signOfLife_;
  pomelo::PackageReader reader_;
  std::array<char, 16384> incoming_;
  std::string outgoing_, leaving_;  // waiting, and being written
  std::string gid_;                 // empty until the player has logged in
  bool acknowledged_ = false;       // data may flow
  bool beating_ = false;            // a heartbeat is due
  bool ending_ = false;             // closes once all is written
  bool silent_ = false;
};

namespace {

std::chrono::milliseconds milliseconds(double seconds) {
  return std::chrono::milliseconds(std::lround(seconds * 1000));
}

}  // namespace

GameServer::Hall::Hall(Backend& backend_, const Options& options_)
    : backend(backend_),
      options(options_),
      acceptor(io, {asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(options.port)}) {
  JSON system{{"heartbeat", options.heartbeat}};
  if (options.dictionary) {
    const JSON numbers;
    for (const std::string& route : backend.gameRoutes()) {
      const int number = numbers.count() + 1;
      routes.add(route, static_cast<std::uint16_t>(number));
      numbers.Add(route, number);
    }
    system.Add("dict", numbers);
    system.Add("useDict", true);
  }
  greeting = JSON{{"code", 200}, {"sys", system}, {"user", JSON()}};
}

void GameServer::Hall::accept() {
  acceptor.async_accept([this](asio::error_code error, tcp::socket socket) {
    if (error) return;
    socket.set_option(tcp::no_delay(true));
    std::erase_if(connections, [](const auto& connection) { return connection.expired(); });
    const auto connection = std::make_shared<Connection>(std::move(socket), *this);
    connections.push_back(connection);
    connection->start();
    accept();
  });
}

template <class Act> void GameServer::Hall::each(Act act) {
  asio::post(io, [this, act] {
    for (const auto& weak : connections) {
      if (const auto connection = weak.lock()) act(*connection);
    }
  });
}

void GameServer::Connection::start() {
  stream_.async_handshake(asio::ssl::stream_base::server, [self = shared_from_this()](asio::error_code error) {
    if (error) return logInfo("practice refused a game client: ", error.message());
    self->read();
  });
}

void GameServer::Connection::read() {
  if (!stream_.lowest_layer().is_open()) return;
  expectSignOfLife();
  stream_.async_read_some(asio::buffer(incoming_), [self = shared_from_this()](asio::error_code error, auto size) {
    if (error) return self->cut();
    self->reader_.feed({self->incoming_.data(), size});
    try {
      while (const auto package = self->reader_.next()) self->receive(*package);
      self->read();
    } catch (const std::exception& broken) {
      logWarning("practice closes a game connection: ", broken.what());
      self->cut();
    }
  });
}

void GameServer::Connection::receive(const pomelo::Package& package) {
  if (package.type == PackageType::Handshake) return greet();
  if (package.type == PackageType::Acknowledgement) acknowledged_ = true;
  if (package.type == PackageType::Heartbeat) return beat();
  if (package.type != PackageType::Data) return;
  if (!acknowledged_) throw std::runtime_error("data before the acknowledgement");
  answer(pomelo::decodeMessage(package.body, hall_.routes));
}

void GameServer::Connection::greet() {
  hall_.backend.see({"handshake", ""});
  const Fault fault = hall_.backend.strike("handshake").value_or(Fault{});
  if (fault.kind == "silence") return;
  const bool refused = fault.kind == "refuse";
  after(fault.seconds, [this, refused] {
    send(PackageType::Handshake, refused ? R"({"code":500})" : hall_.greeting.ToString());
    ending_ = refused;
  });
}

void GameServer::Connection::beat() {
  if (std::exchange(beating_, true)) return;
  after(hall_.options.heartbeat, [this] {
    beating_ = false;
    send(PackageType::Heartbeat, "");
  });
}

void GameServer::Connection::answer(const pomelo::Message& request) {
  Call call{.road = "game", .route = request.route, .body = JSON::Parse(request.body), .gid = gid_};
  const Answer answer = hall_.backend.answer(call);
  if (gid_ != call.gid) {
    gid_ = call.gid;
    leaveElsewhere();
  }
  if (answer.fault == "cut") return cut();
  if (request.type != pomelo::MessageType::Request || answer.fault == "silence") return;
  const pomelo::Message response{pomelo::MessageType::Response, request.id, "", answer.text};
  after(answer.delay, [this, response] { sendMessage(response); });
}

void GameServer::Connection::leaveElsewhere() {
  for (const auto& weak : hall_.connections) {
    const auto other = weak.lock();
    if (!other || other.get() == this || other->gid_ != gid_) continue;
    other->push("LEAVE", "{}");
    other->gid_.clear();
  }
}

void GameServer::Connection::push(const std::string& route, const std::string& body) {
  if (acknowledged_) sendMessage({pomelo::MessageType::Push, 0, route, body});
}

void GameServer::Connection::kick(const std::string& reason) {
  send(PackageType::Kick, JSON{{"reason", reason}}.ToString());
  ending_ = true;
}

void GameServer::Connection::cut() {
  asio::error_code ignored;
  signOfLife_.cancel();
  stream_.lowest_layer().close(ignored);
}

void GameServer::Connection::sendMessage(const pomelo::Message& message) {
  const auto packing = hall_.options.gzip ? pomelo::Packing::Gzip : pomelo::Packing::Plain;
  send(PackageType::Data, pomelo::encodeMessage(message, hall_.routes, packing));
}

void GameServer::Connection::send(PackageType type, const std::string& body) {
  if (silent_ || ending_) return;
  outgoing_ += pomelo::encodePackage(type, body);
  if (leaving_.empty()) asio::post(hall_.io, [self = shared_from_this()] { self->write(); });
}

void GameServer::Connection::write() {
  if (!leaving_.empty()) return;
  if (outgoing_.empty()) {
    if (ending_) end();
    return;
  }
  leaving_ = outgoing_.substr(0, hall_.options.split ? 1 + outgoing_.size() / 5 : outgoing_.size());
  outgoing_.erase(0, leaving_.size());
  asio::async_write(stream_, asio::buffer(leaving_), [self = shared_from_this()](asio::error_code error, std::size_t) {
    self->leaving_.clear();
    if (!error) self->write();
  });
}

void GameServer::Connection::end() {
  stream_.async_shutdown([self = shared_from_this()](asio::error_code) { self->cut(); });
  after(1, [this] { cut(); });  // a client that doesn't take its leave
}

void GameServer::Connection::expectSignOfLife() {
  if (hall_.options.heartbeat == 0) return;
  signOfLife_.expires_after(milliseconds(2 * hall_.options.heartbeat));
  signOfLife_.async_wait([self = shared_from_this()](asio::error_code stopped) {
    if (!stopped) self->cut();
  });
}

template <class Act> void GameServer::Connection::after(double seconds, Act act) {
  if (seconds == 0) return act();
  const auto timer = std::make_shared<asio::steady_timer>(hall_.io, milliseconds(seconds));
  timer->async_wait([timer, act, self = shared_from_this()](asio::error_code) {
    if (self->stream_.lowest_layer().is_open()) act();
  });
}

GameServer::GameServer(Backend& backend, const Identity& server, const Identity& authority, const Options& options)
    : hall_(std::make_unique<Hall>(backend, options)) {
  show(server, hall_->tls.native_handle());
  demandClientsOf(authority, hall_->tls.native_handle());
}

GameServer::~GameServer() {
  hall_->io.stop();
  if (hall_->thread.joinable()) hall_->thread.join();
}

void GameServer::start() {
  hall_->accept();
  hall_->thread = std::thread([this] { hall_->io.run(); });
}

int GameServer::port() const { return hall_->acceptor.local_endpoint().port(); }

void GameServer::push(const std::string& route, const std::string& body) {
  hall_->each([=](Connection& connection) { connection.push(route, body); });
}

void GameServer::kick(const std::string& reason) {
  hall_->each([=](Connection& connection) { connection.kick(reason); });
}

void GameServer::cut() {
  hall_->each([](Connection& connection) { connection.cut(); });
}

void GameServer::silence() {
  hall_->each([](Connection& connection) { connection.silence(); });
}

}  // namespace practice
