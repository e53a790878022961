import { Duplex } from 'node:stream';
import type { PGlite } from '@electric-sql/pglite';

const MAX_BLOCKING_MS = 5;
let yieldedAt = 0;

/** PGlite answers in microtasks only, so a steady stream of queries would block new connections forever. */
async function yieldToEventLoop() {
  if (performance.now() - yieldedAt < MAX_BLOCKING_MS) return;
  await new Promise(setImmediate);
  yieldedAt = performance.now();
}

/**
 * Lets the PostgreSQL client talk to the embedded database. Passes on all messages of a statement together, since each
 * call into PGlite costs as much as a small statement.
 */
export class EmbeddedSocket extends Duplex {
  readonly #opened: Promise<PGlite>;
  readonly #panicked: () => void;
  #isOver = false;

  /** `panicked` is called when the database has crashed, such as on a full disk. The connection then ends. */
  constructor(opened: Promise<PGlite>, panicked: () => void) {
    super();
    this.#opened = opened;
    this.#panicked = panicked;
  }

  connect() {
    this.#opened.then(
      () => this.emit('connect'),
      (error) => this.destroy(error),
    );
  }

  setNoDelay() {}
  setKeepAlive() {}
  ref() {}
  unref() {}

  override _read() {}

  override _write(message: Buffer, _: string, done: (error?: Error) => void) {
    this.#ask(message).then(() => done(), done);
  }

  override _writev(messages: { chunk: Buffer }[], done: (error?: Error) => void) {
    this.#ask(Buffer.concat(messages.map(({ chunk }) => chunk))).then(() => done(), done);
  }

  override _final(done: () => void) {
    this.push(null);
    done();
  }

  /** Pushes the answer last, since its reader may send the next query at once. */
  async #ask(message: Buffer) {
    // A crashed instance could still write to the files that its successor has open.
    if (this.#isOver) throw new Error('The database is being opened anew.');
    const parts: Buffer[] = [];
    const onRawData = (part: Uint8Array) => parts.push(Buffer.from(part));
    // `SyncedFiles` already syncs.
    await (await this.#opened).execProtocolRawStream(message, { syncToFs: false, onRawData });
    await yieldToEventLoop();
    const answer = Buffer.concat(parts);
    this.#isOver = isPanic(answer);
    if (answer.length) this.push(answer);
    if (!this.#isOver) return;
    this.#panicked();
    setImmediate(() => this.destroy());
  }
}

/** Whether an answer contains a PANIC error. Each message is a letter, its length and its fields. */
function isPanic(answer: Buffer) {
  for (let at = 0; at + 5 <= answer.length; at += 1 + answer.readInt32BE(at + 1)) {
    const isError = answer[at] === 'E'.charCodeAt(0);
    if (isError && answer.subarray(at, at + 1 + answer.readInt32BE(at + 1)).includes('\0VPANIC\0'))
      return true;
  }
  return false;
}
