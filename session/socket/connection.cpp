/*
 * Exchanges messages with game servers over TLS, on one I/O thread that the connections share. The
 * calls of a Connection are posted to that thread, where its Session finds the host, connects,
 * secures the stream and goes through the protocol's own handshake; messages sent earlier wait for
 * that. What arrives becomes events, which are gathered on the I/O thread and handed over under a
 * mutex for `take` and `wait`. A connection that breaks ends in `lose`, which reports the reason
 * and closes the socket.
 */
#include "session/socket/connection.h"

#include <array>
#include <atomic>
#include <cmath>
#include <condition_variable>
#include <future>
#include <mutex>
#include <optional>
#include <thread>

#include <asio.hpp>
#include <asio/ssl.hpp>
#include <openssl/ssl.h>

#include "engine/base/log.h"
#include "engine/time/lockstep.h"

using asio::ip::tcp;
using pomelo::PackageType;

namespace {

// How long a closed connection may take to say good-bye, and the end of the program to wait for that.
constexpr std::chrono::seconds longestGoodbye{1};
constexpr std::chrono::milliseconds longestExit{50};

constexpr double longestInterval = 3600;  // of heartbeats that this side times

std::string handshakeText() {
  return JSON{{"sys", JSON{{"type", "native"}, {"version", "1.0.0"}}}, {"user", JSON()}}.ToString();
}

// What is wrong with the server's handshake; empty if nothing is.
std::string refusalIn(const JSON& handshake) {
  if (!handshake) return "the server's handshake cannot be read";
  const int code = handshake["code"].i();
  if (code == 501) return "the server finds this client too old";
  if (code != 200) return "the server refuses the handshake with code " + std::to_string(code);
  const JSON::Value& sys = handshake["sys"];
  if (sys["protos"].exist() || sys["useProto"].boolean())
    return "the server wants messages in protobuf form, which this client does not speak";
  return "";
}

}  // namespace

// Runs while there are connections.
class Connection::IoThread {
public:
  // The weak pointer does not keep the thread running: it ends with its last holder, and a later
  // connection starts a new one. The lock keeps two callers from starting one each.
  static std::shared_ptr<IoThread> shared() {
    static std::mutex mutex;
    static std::weak_ptr<IoThread> running;
    std::lock_guard lock(mutex);
    auto thread = running.lock();
    if (!thread) running = thread = std::make_shared<IoThread>();
    return thread;
  }

  // The work guard keeps run() from returning while there is nothing to do. The thread starts in
  // the body, when all the members it uses exist.
  IoThread() : work_(context_->get_executor()) {
    thread_ = std::thread([this] {
      context_->run();
      finished_.set_value();
    });
  }

  ~IoThread() {
    work_.reset();
    // Without the guard, run() returns once the pending work is done. A join has no time limit, so
    // the promise is waited for first, and stop() abandons what is left after that.
    if (finished_.get_future().wait_for(longestExit) == std::future_status::timeout) context_->stop();
    thread_.join();
  }

  const std::shared_ptr<asio::io_context>& context() const { return context_; }

private:
  // Shared, so that a look-up thread that outlives this object can tell whether the context still
  // exists and hold it while posting.
  std::shared_ptr<asio::io_context> context_ = std::make_shared<asio::io_context>(1);
  asio::executor_work_guard<asio::io_context::executor_type> work_;
  std::promise<void> finished_;
  std::thread thread_;
};

// The I/O thread's part. All but `line`, `take` and `wait` runs there.
class Connection::Session : public std::enable_shared_from_this<Session> {
public:
  Session(const std::shared_ptr<asio::io_context>& io, ServerAddress server)
      : io_(io), server_(std::move(server)), goodbye_(*io), pulse_(*io) {}

  const Underway& line() const { return line_; }

  void open(const TlsSettings& settings) {
    line_.hold();  // until the handshake is on its way
    try {
      tls_.emplace(settings);
    } catch (const std::exception& error) {
      return lose(error.what());
    }
    // asio's context takes over the handle it is given and frees it in the end, so it needs a
    // reference of its own beside that of tls_.
    SSL_CTX_up_ref(tls_->context());
    context_.emplace(tls_->context());
    lookUp();
  }

  void send(const pomelo::Message& message) {
    // The handshake brings the route numbers that the encoding uses, so messages wait until it is
    // done.
    if (!ready_) return early_.push_back(message);
    try {
      write(encodePackage(PackageType::Data, encodeMessage(message, routes_)));
    } catch (const std::length_error& error) {
      logError("a message to the game server cannot be sent: ", error.what());
      if (message.type != pomelo::MessageType::Request) return;
      // A request has someone waiting for its answer, so it gets one without a document, at once
      // and not with the next read.
      events_.push_back({Event::Answer, message.id});
      publish();
    }
  }

  // Only one write may run on the stream at a time. While writing_ is under way, further packages
  // gather in outgoing_, and they leave together in the next write.
  void write(std::string package) {
    line_.sent();
    if (outgoing_.empty()) outgoing_ = std::move(package);
    else outgoing_ += package;
    if (writing_.empty()) writeOutgoing();
  }

  void sendHeartbeat() {
    write(encodePackage(PackageType::Heartbeat));
    feelPulse();
  }

  // closed_ is set first, so that handlers still to come do nothing more with the session. Before
  // TLS stands there is no good-bye to say. A write under way must end first, and its handler then
  // says it.
  void close() {
    if (closed_) return;
    closed_ = true;
    line_.hold();  // until the server knows
    if (!secured_) return closeSocket();
    goodbye_.expires_after(longestGoodbye);
    goodbye_.async_wait([self = shared_from_this()](std::error_code) { self->closeSocket(); });
    if (writing_.empty()) sayGoodbye();
  }

  News take() {
    // The flag is read and cleared in one step, so bytes that arrive meanwhile count for the next
    // call.
    News news{.heard = heard_.exchange(false)};
    std::lock_guard lock(newsMutex_);
    news.events.swap(news_);
    return news;
  }

  // Returns at once when events are waiting, and after the given time in any case. Bytes that
  // bring no event do not end the wait.
  void wait(double seconds) {
    std::unique_lock lock(newsMutex_);
    newsCame_.wait_for(lock, std::chrono::duration<double>(seconds), [this] { return !news_.empty(); });
  }

private:
  // The main thread asks for each heartbeat. When a long frame keeps it from that, this one goes on alone, or the
  // server would give the session up. A clock that is led stands still as long.
  void feelPulse() {
    if (interval_ <= 0 || closed_ || Lead::lockstep()) return;
    constexpr double late = 1.25;
    // Setting the time again cancels the wait before it, whose handler then gets an error and does
    // nothing. So each heartbeat starts the count anew: with an interval of 4 seconds, this one
    // comes 5 seconds after the last.
    pulse_.expires_after(std::chrono::milliseconds(std::llround(interval_ * late * 1000)));
    pulse_.async_wait([self = shared_from_this()](std::error_code error) {
      if (!error && !self->closed_) self->sendHeartbeat();
    });
  }

  // Asks for the host's addresses. Nothing can interrupt that question, so it gets a thread of its own, for which
  // nobody waits.
  void lookUp() {
    // No certificate could be held to an empty name, and the look-up would take it for this machine.
    if (server_.host.empty()) return lose("the server has no name");
    // A host given as a number needs no look-up.
    std::error_code noAddress;
    const auto address = asio::ip::make_address(server_.host, noAddress);
    if (!noAddress) return connect({tcp::endpoint(address, static_cast<std::uint16_t>(server_.port))});

    // The thread may outlive the session and the context, so it takes copies and weak pointers.
    // The result is posted back because the session's members belong to the I/O thread.
    std::thread([server = server_, io = std::weak_ptr(io_.lock()), self = weak_from_this()] {
      asio::io_context own;
      std::error_code error;
      std::vector<tcp::endpoint> endpoints;
      for (const auto& found : tcp::resolver(own).resolve(server.host, std::to_string(server.port), error))
        endpoints.push_back(found.endpoint());
      const auto context = io.lock();
      if (!context) return;
      asio::post(*context, [self, error, endpoints] {
        const auto session = self.lock();
        if (!session || session->closed_) return;
        if (error) session->lose("no address is known for " + session->server_.host + ": " + error.message());
        else session->connect(endpoints);
      });
    }).detach();
  }

  void connect(const std::vector<tcp::endpoint>& endpoints) {
    // This runs inside the context's own run(), so the context still exists and the lock succeeds.
    stream_.emplace(*io_.lock(), *context_);
    asio::async_connect(stream_->next_layer(), endpoints,
                        [self = shared_from_this()](std::error_code error, const tcp::endpoint&) {
                          if (self->closed_) return;
                          if (error) return self->lose("no connection: " + error.message());
                          self->secure();
                        });
  }

  void secure() {
    std::error_code ignored;
    // Small packages should leave at once and not wait for more bytes to fill a segment.
    stream_->next_layer().set_option(tcp::no_delay(true), ignored);
    line_.setPorts(stream_->next_layer().local_endpoint(ignored).port(), server_.port);
    TlsClient::expect(server_.host, stream_->native_handle());
    stream_->async_handshake(asio::ssl::stream_base::client, [self = shared_from_this()](std::error_code error) {
      if (self->closed_) return;
      if (error) return self->lose(error);
      self->secured_ = true;
      self->write(encodePackage(PackageType::Handshake, handshakeText()));
      self->line_.release();
      self->read();
    });
  }

  // One read runs at a time, and its handler keeps the session alive. The next starts only when
  // receive is done with chunk_, which it overwrites.
  void read() {
    const auto received = [self = shared_from_this()](std::error_code error, std::size_t size) {
      if (self->closed_) return;
      if (error) return self->lose(error);
      self->receive(std::string_view(self->chunk_.data(), size));
      if (!self->closed_) self->read();
    };
    stream_->async_read_some(asio::buffer(chunk_), received);
  }

  void receive(std::string_view bytes) {
    const auto held = line_.holding();
    heard_ = true;
    reader_.feed(bytes);
    try {
      // A read can bring part of a package or several; reader_ keeps an unfinished rest. A package
      // can also end the session, and those behind it are then left alone.
      while (!closed_) {
        auto package = reader_.next();
        if (!package) break;
        line_.taken();
        handle(*package);
      }
    } catch (const pomelo::BrokenFraming& error) {
      lose(std::string("the server's data cannot be read: ") + error.what());
    }
    publish();
  }

  void handle(const pomelo::Package& package) {
    switch (package.type) {
      case PackageType::Handshake: return answerHandshake(JSON::Parse(package.body));
      case PackageType::Data: return readMessage(package.body);
      case PackageType::Kick: {
        const std::string reason = JSON::Parse(package.body)["reason"].str();
        return lose("the server ends the session" + (reason.empty() ? reason : ": " + reason));
      }
      case PackageType::Acknowledgement:
      case PackageType::Heartbeat: return;  // having heard of the server is all
    }
  }

  // Order matters here: the routes must be known and ready_ set before the early messages go out,
  // or send would queue them again. The acknowledgement goes ahead of them.
  void answerHandshake(JSON handshake) {
    if (ready_) return;
    if (const std::string refusal = refusalIn(handshake); !refusal.empty()) return lose(refusal);
    for (const auto& [route, number] : handshake["sys"]["dict"]) {
      if (number.i() >= 0 && number.i() <= UINT16_MAX) routes_.add(route, static_cast<std::uint16_t>(number.i()));
    }
    ready_ = true;
    write(encodePackage(PackageType::Acknowledgement));
    // The cap keeps the timer's arithmetic in range: 10000 seconds become 3600.
    interval_ = std::min(handshake["sys"]["heartbeat"].d(), longestInterval);
    feelPulse();
    // The document is given away here, so the routes and the interval must have been read before.
    events_.push_back({.kind = Event::Ready, .document = std::move(handshake)});
    for (const pomelo::Message& message : std::exchange(early_, {})) send(message);
  }

  void readMessage(std::string_view bytes) {
    try {
      const pomelo::Message message = decodeMessage(bytes, routes_);
      const bool isResponse = message.type == pomelo::MessageType::Response;
      JSON document = JSON::Parse(message.body);
      if (!document) logWarning("a message of the game server holds no document: ", message.route);
      // A response becomes an event even without a document, so that its request does not wait
      // forever. A push without one is dropped.
      if (isResponse) events_.push_back({Event::Answer, message.id, "", std::move(document)});
      else if (document) events_.push_back({Event::Push, 0, message.route, std::move(document)});
    } catch (const pomelo::UnreadableMessage& error) {
      logWarning("a message of the game server cannot be read: ", error.what());
      if (error.response) events_.push_back({Event::Answer, *error.response});
    }
  }

  // asio's buffer only points at the bytes, so writing_ must stay untouched until the handler
  // clears it. After close, what has gathered is still sent before the good-bye.
  void writeOutgoing() {
    writing_ = std::exchange(outgoing_, {});
    const auto written = [self = shared_from_this()](std::error_code error, std::size_t) {
      self->writing_.clear();
      if (error) return;  // reading fails as well, and knows why
      if (!self->outgoing_.empty()) self->writeOutgoing();
      else if (self->closed_) self->sayGoodbye();
    };
    asio::async_write(*stream_, asio::buffer(writing_), written);
  }

  void lose(std::error_code error) {
    std::string reason;
    // With TLS 1.3 the client's handshake can end before the server has judged its certificate. A
    // refusal then shows only in a later read, so TLS is asked for a reason until the protocol's
    // handshake is done.
    if (!ready_) {
      const bool isTls = error.category() == asio::error::get_ssl_category();
      reason = tls_->refusal(server_.host, stream_->native_handle(), isTls ? static_cast<unsigned>(error.value()) : 0);
    }
    // Many servers close without the good-bye of TLS, which shows as a truncated stream.
    const bool isEnd = error == asio::error::eof || error == asio::ssl::error::stream_truncated;
    if (reason.empty()) reason = isEnd ? "closed by the server" : error.message();
    lose(reason);
  }

  // Goes behind the events gathered so far, so what came before the loss is still delivered ahead
  // of it.
  void lose(const std::string& reason) {
    closed_ = true;
    events_.push_back({.kind = Event::Lost, .text = reason});
    publish();
    closeSocket();
  }

  // Hands over what has come, all that one read brought at once.
  void publish() {
    if (events_.empty()) return;
    {
      // The lock covers only the move; events_ belongs to the I/O thread. Notifying after it keeps
      // the woken thread from running into a held mutex.
      std::lock_guard lock(newsMutex_);
      std::ranges::move(events_, std::back_inserter(news_));
    }
    events_.clear();
    newsCame_.notify_one();
  }

  // The shutdown also waits for the server's good-bye. If that does not come, the timer set in
  // close ends it by closing the socket.
  void sayGoodbye() {
    stream_->async_shutdown([self = shared_from_this()](std::error_code) { self->closeSocket(); });
  }

  // Can run more than once, as a cancelled good-bye timer calls it too. Cancelling also frees the
  // timers' handlers, which hold the session.
  void closeSocket() {
    goodbye_.cancel();
    pulse_.cancel();
    std::error_code ignored;
    if (stream_) stream_->next_layer().close(ignored);
    line_.end();
  }

  // Weak, because handlers waiting in the context hold the session: a shared pointer back would
  // keep both alive in a circle.
  const std::weak_ptr<asio::io_context> io_;
  const ServerAddress server_;
  // Must stay behind server_, whose host and port its text is made of.
  const Underway line_{Lead::lockstep(), "the connection to " + server_.host + ":" + std::to_string(server_.port)};
  std::optional<TlsClient> tls_;
  std::optional<asio::ssl::context> context_;
  std::optional<asio::ssl::stream<tcp::socket>> stream_;
  asio::steady_timer goodbye_, pulse_;

  bool secured_ = false;  // TLS stands
  bool ready_ = false;    // the handshake is done
  bool closed_ = false;
  double interval_ = 0;   // seconds between heartbeats; 0: none
  std::vector<pomelo::Message> early_;  // sent before the handshake was done
  std::string outgoing_, writing_;
  std::array<char, 16 * 1024> chunk_;
  pomelo::PackageReader reader_;
  pomelo::RouteDictionary routes_;

  std::vector<Event> events_;  // not handed over yet

  std::atomic<bool> heard_ = false;
  std::mutex newsMutex_;
  std::condition_variable newsCame_;
  std::vector<Event> news_;
};

// Has the I/O thread do it.
template <class Thread, class Session, class Act>
static void post(std::shared_ptr<Thread> thread, std::shared_ptr<Session> session, Act act) {
  Lead::start([thread, session = std::move(session), act = std::move(act)]() mutable {
    const auto held = session->line().holding();
    // The handler leaves out `thread`: if it held the last reference, the I/O thread would have to
    // join itself. `held` goes along, so that the hold lasts until act has run.
    asio::post(*thread->context(), [session = std::move(session), act = std::move(act), held] { act(*session); });
  });
}

// Returns without waiting for the server; a failure comes later, as a Lost event.
Connection::Connection(const ServerAddress& server, const TlsSettings& tls)
    : thread_(IoThread::shared()), session_(std::make_shared<Session>(thread_->context(), server)) {
  post(thread_, session_, [tls](Session& session) { session.open(tls); });
}

// The job takes the session over, and the handlers it starts keep it alive until the good-bye is
// over, so nothing here may be used by them.
Connection::~Connection() {
  post(thread_, std::move(session_), [](Session& session) { session.close(); });
}

void Connection::send(pomelo::Message message) {
  post(thread_, session_, [message = std::move(message)](Session& session) { session.send(message); });
}

void Connection::sendHeartbeat() {
  post(thread_, session_, [](Session& session) { session.sendHeartbeat(); });
}

Connection::News Connection::take() { return session_->take(); }
void Connection::wait(double seconds) const { session_->wait(seconds); }
