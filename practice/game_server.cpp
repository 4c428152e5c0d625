/*
 * Runs an Asio server on one thread and speaks the Pomelo protocol over TLS with the clients of
 * several roads. A Hall holds what is shared; an accepted socket becomes a Connection that shakes
 * hands, reads packages, hands requests to the Backend and queues the answers for writing. Calls
 * from outside reach the connections through Hall::post, and so do delayed timers, so their state
 * needs no lock. Pending operations own a connection, while the Hall only refers to it weakly.
 * Roads are opened first, then the thread is started.
 */
#include "practice/game_server.h"

#include <asio.hpp>
#include <asio/ssl.hpp>
#include <list>
#include <thread>

#include "engine/base/log.h"
#include "engine/time/lockstep.h"
#include "session/socket/pomelo.h"

namespace practice {

using asio::ip::tcp;
using pomelo::PackageType;

// What the connections share. All but the constructor, `post` and `each` runs on its thread.
struct GameServer::Hall {
  struct Door {
    std::string road;
    tcp::acceptor acceptor;
    pomelo::RouteDictionary routes;
    std::string greeting;
    double shutUntil = 0;  // after a cut
  };

  Hall(Backend& backend_, const Options& options_) : backend(backend_), options(options_) {}

  void prepare(Door& door);
  void accept(Door& door);
  // Calls it in the server's thread; the client's next frame waits for that.
  void post(std::function<void()> act);
  void each(const Audience& audience, std::function<void(Connection&)> act);

  Backend& backend;
  const Options options;
  Timers& timers = backend.timers();
  const Underway work{timers.lockstep(), "the game server"};
  asio::ssl::context tls{asio::ssl::context::tls_server};
  asio::io_context io;
  // A list, because handlers and connections keep references to a Door, which must stay valid when
  // open adds another.
  std::list<Door> doors;
  std::vector<std::weak_ptr<Connection>> connections;
  std::thread thread;
};

// Must be held by a shared_ptr before start is called: the asynchronous operations keep it alive
// with shared_from_this, and after uses weak_from_this. Once no handler holds it any more, it is
// destroyed.
class GameServer::Connection : public std::enable_shared_from_this<Connection> {
public:
  Connection(tcp::socket socket, Hall& hall, Hall::Door& door)
      : hall_(hall), door_(door), stream_(std::move(socket), hall.tls) {}

  void start();
  bool isIn(const Audience& audience) const;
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
  Timers::Id after(double seconds, std::function<void()> act);
  bool isOfLobby() const { return door_.road == "game"; }

  Hall& hall_;
  Hall::Door& door_;
  asio::ssl::stream<tcp::socket> stream_;
  Underway line_;  // counts the packages in both directions
  Timers::Id signOfLife_;
  pomelo::PackageReader reader_;
  std::array<char, 16384> incoming_;
  std::string outgoing_, leaving_;  // waiting, and being written
  Player* player_ = nullptr;        // once logged in
  std::string gameID_;
  bool acknowledged_ = false;       // data may flow
  bool beating_ = false;            // a heartbeat is due
  bool ending_ = false;             // closes once all is written
  bool silent_ = false;
};

void GameServer::Hall::prepare(Door& door) {
  JSON system{{"heartbeat", options.heartbeat}};
  if (options.dictionary) {
    const JSON numbers;
    // Numbers start at 1: three routes get 1, 2 and 3. The greeting tells the client the same
    // pairs that door.routes uses for coding, so both must come from this one loop.
    for (const std::string& route : backend.gameRoutes(door.road)) {
      const int number = numbers.count() + 1;
      door.routes.add(route, static_cast<std::uint16_t>(number));
      numbers.Add(route, number);
    }
    system.Add("dict", numbers);
    system.Add("useDict", true);
  }
  door.greeting = JSON{{"code", 200}, {"sys", system}, {"user", JSON()}}.ToString();
}

void GameServer::Hall::accept(Door& door) {
  door.acceptor.async_accept([this, &door](asio::error_code error, tcp::socket socket) {
    if (error) return;
    if (timers.now() < door.shutUntil) {
      socket.close();
      return accept(door);
    }
    socket.set_option(tcp::no_delay(true));
    std::erase_if(connections, [](const auto& connection) { return connection.expired(); });
    const auto connection = std::make_shared<Connection>(std::move(socket), *this, door);
    connections.push_back(connection);
    connection->start();
    accept(door);
  });
}

void GameServer::Hall::post(std::function<void()> act) {
  asio::post(io, [act = std::move(act), held = work.holding()] { act(); });
}

void GameServer::Hall::each(const Audience& audience, std::function<void(Connection&)> act) {
  // The audience is copied and tested on the server's thread, so a connection is judged by its
  // state at that time and not at the call.
  post([this, audience, act = std::move(act)] {
    for (const auto& weak : connections) {
      if (const auto connection = weak.lock(); connection && connection->isIn(audience)) act(*connection);
    }
  });
}

void GameServer::Connection::start() {
  stream_.async_handshake(asio::ssl::stream_base::server, [self = shared_from_this()](asio::error_code error) {
    if (error) return logInfo("practice refused a game client: ", error.message());
    const auto& socket = self->stream_.lowest_layer();
    const int from = socket.remote_endpoint(error).port(), to = socket.local_endpoint(error).port();
    self->line_ = Underway::between(self->hall_.timers.lockstep(), from, to);
    self->read();
  });
}

bool GameServer::Connection::isIn(const Audience& audience) const {
  const auto allows = [](const std::string& wanted, const std::string& own) { return wanted.empty() || wanted == own; };
  // Without a player the own gid is empty, so an audience with a gid leaves out the connections
  // that aren't logged in.
  return stream_.lowest_layer().is_open() && (player_ || !audience.loggedIn) && allows(audience.road, door_.road) &&
         allows(audience.gameID, gameID_) && allows(audience.gid, player_ ? player_->gid : "");
}

void GameServer::Connection::read() {
  // receive may have cut the connection just before.
  if (!stream_.lowest_layer().is_open()) return;
  expectSignOfLife();
  stream_.async_read_some(asio::buffer(incoming_), [self = shared_from_this()](asio::error_code error, auto size) {
    if (error) return self->cut();
    self->reader_.feed({self->incoming_.data(), size});
    try {
      const auto held = self->line_.holding();
      while (const auto package = self->reader_.next()) {
        self->receive(*package);
        // Counted only after receive, so that an answer without delay is already counted as sent
        // by then.
        self->line_.taken();
      }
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
  answer(pomelo::decodeMessage(package.body, door_.routes));
}

void GameServer::Connection::greet() {
  hall_.backend.see({"handshake", ""});
  const Fault fault = hall_.backend.strikeHandshake(isOfLobby()).value_or(Fault{});
  if (fault.kind == "silence") return;
  const bool refused = fault.kind == "refuse";
  after(fault.seconds, [this, refused] {
    send(PackageType::Handshake, refused ? R"({"code":500})" : door_.greeting);
    // Set after send, which drops everything once ending_ is true; write closes when the queue is
    // empty.
    ending_ = refused;
  });
}

void GameServer::Connection::beat() {
  // A heartbeat that comes while the reply is still due adds no second one. With an interval of
  // 10, the reply leaves 10 seconds after the first.
  if (std::exchange(beating_, true)) return;
  after(hall_.options.heartbeat, [this] {
    beating_ = false;
    send(PackageType::Heartbeat, "");
  });
}

void GameServer::Connection::answer(const pomelo::Message& request) {
  Call call{door_.road, request.route, JSON::Parse(request.body), player_, gameID_};
  const Answer answer = hall_.backend.answer(call);
  gameID_ = call.gameID;
  // exchange gives the former player: only a change to another player logs out the others, not a
  // repeated login or a logout.
  if (std::exchange(player_, call.player) != call.player && player_) leaveElsewhere();
  if (answer.fault == "cut") {
    // At time 100 with a delay of 5, accept turns clients away at this door until 105.
    door_.shutUntil = hall_.timers.now() + answer.delay;
    return cut();
  }
  if (request.type != pomelo::MessageType::Request || answer.fault == "silence") return;
  const pomelo::Message response{pomelo::MessageType::Response, request.id, "", answer.text};
  after(answer.delay, [this, response] { sendMessage(response); });
}

void GameServer::Connection::leaveElsewhere() {
  for (const auto& weak : hall_.connections) {
    const auto other = weak.lock();
    if (!other || other.get() == this || &other->door_ != &door_ || other->player_ != player_) continue;
    if (isOfLobby()) other->push("LEAVE", "{}");
    // The others lose their player but stay open, so audiences that ask for a login or a gid no
    // longer reach them.
    other->player_ = nullptr;
  }
}

void GameServer::Connection::push(const std::string& route, const std::string& body) {
  if (!acknowledged_) return;
  const Fault fault = hall_.backend.strikePush(route, gameID_).value_or(Fault{});
  if (fault.kind == "silence") return;
  after(fault.seconds, [=, this] { sendMessage({pomelo::MessageType::Push, 0, route, body}); });
}

void GameServer::Connection::kick(const std::string& reason) {
  send(PackageType::Kick, JSON{{"reason", reason}}.ToString());
  // Comes after send for the same reason as in greet. send only posts write, so the flag is set
  // before the queue can run empty.
  ending_ = true;
}

// Closing makes the pending read and write finish with an error, so their handlers let go of the
// connection. It may run twice, as the failed read calls it again.
void GameServer::Connection::cut() {
  asio::error_code ignored;
  hall_.timers.cancel(signOfLife_);
  line_.hold();  // until the client has noticed, and given the line up
  stream_.lowest_layer().close(ignored);
}

void GameServer::Connection::sendMessage(const pomelo::Message& message) {
  const auto packing = hall_.options.gzip ? pomelo::Packing::Gzip : pomelo::Packing::Plain;
  send(PackageType::Data, pomelo::encodeMessage(message, door_.routes, packing));
}

void GameServer::Connection::send(PackageType type, const std::string& body) {
  if (silent_ || ending_) return;
  // Counts packages, not pieces: a package that write splits is still one.
  line_.sent();
  outgoing_ += pomelo::encodePackage(type, body);
  // Posted rather than called, so that what one handler sends is gathered into one write. If a
  // write is under way, its completion takes care of the rest.
  if (leaving_.empty()) asio::post(hall_.io, [self = shared_from_this()] { self->write(); });
}

void GameServer::Connection::write() {
  if (!leaving_.empty()) return;
  if (outgoing_.empty()) {
    if (ending_) end();
    return;
  }
  // With split, a fifth plus one byte goes at a time: of 100 bytes first 21, then 16 of the
  // remaining 79. The one keeps the piece from being empty when fewer than five are left.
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
  hall_.timers.cancel(signOfLife_);
  // Each read starts this anew, so with a heartbeat of 10 a client may be quiet for 20 seconds.
  signOfLife_ = after(2 * hall_.options.heartbeat, [this] { cut(); });
}

Timers::Id GameServer::Connection::after(double seconds, std::function<void()> act) {
  // With no delay act runs within this call, so the caller must be ready for its effects at once.
  if (seconds == 0) {
    act();
    return {};
  }
  return hall_.timers.after(seconds, [&hall = hall_, weak = weak_from_this(), act] {
    // The timer only hands act over to the server's thread. act holds a bare this, which the lock
    // on weak keeps alive for the call.
    hall.post([weak, act] {
      if (const auto self = weak.lock(); self && self->stream_.lowest_layer().is_open()) act();
    });
  });
}

GameServer::GameServer(Backend& backend, const Identity& server, const Identity& authority, const Options& options)
    : hall_(std::make_unique<Hall>(backend, options)) {
  show(server, hall_->tls.native_handle());
  demandClientsOf(authority, hall_->tls.native_handle());
}

GameServer::~GameServer() {
  // run returns once the handler at hand has ended. Without start there is no thread to join.
  hall_->io.stop();
  if (hall_->thread.joinable()) hall_->thread.join();
}

int GameServer::open(const std::string& road, int port) {
  const tcp::endpoint place(asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(port));
  Hall::Door& door = hall_->doors.emplace_back(Hall::Door{road, tcp::acceptor(hall_->io, place)});
  const int taken = door.acceptor.local_endpoint().port();
  // Waits in io until the thread runs; up to then the system queues the clients that connect.
  hall_->post([&hall = *hall_, &door] {
    hall.prepare(door);
    hall.accept(door);
  });
  return taken;
}

void GameServer::start() {
  // run returns as soon as io has no work left, so at least one road must be opened before.
  hall_->thread = std::thread([this] { hall_->io.run(); });
}

void GameServer::push(const Audience& audience, const std::string& route, const std::string& body) {
  hall_->each(audience, [=](Connection& connection) { connection.push(route, body); });
}

void GameServer::kick(const Audience& audience, const std::string& reason) {
  hall_->each(audience, [=](Connection& connection) { connection.kick(reason); });
}

void GameServer::cut(const Audience& audience) { hall_->each(audience, &Connection::cut); }

void GameServer::silence(const Audience& audience) { hall_->each(audience, &Connection::silence); }

}  // namespace practice
