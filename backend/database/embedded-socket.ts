import { Duplex } from 'node:stream';
import type { PGlite } from '@electric-sql/pglite';

/** For how many milliseconds the database may work before everybody else in this process gets a turn. */
const LONGEST = 5;
let heard = 0;

/** The database answers without ever going back to the event loop, so a queue for it would keep new visitors unheard. */
async function hearOthers() {
  if (performance.now() - heard < LONGEST) return;
  await new Promise(setImmediate);
  heard = performance.now();
}

/**
 * What the PostgreSQL client takes for its connection to a server. All messages of a statement reach the
 * embedded database together, as each visit costs as much as a small statement.
 */
export class EmbeddedSocket extends Duplex {
  readonly #opened: Promise<PGlite>;
  readonly #panicked: () => void;
  #isOver = false;

  /** `panicked` hears when the database can't go on, such as on a full disk: this connection then ends. */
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

  /** The answer is handed on only afterwards, since whoever reads it may ask again at once. */
  async #ask(message: Buffer) {
    // Asked once more, it could write beside the one that is opened in its place.
    if (this.#isOver) throw new Error('The database is being opened anew.');
    const parts: Buffer[] = [];
    const onRawData = (part: Uint8Array) => parts.push(Buffer.from(part));
    // Its own file system writes through to the disk.
    await (await this.#opened).execProtocolRawStream(message, { syncToFs: false, onRawData });
    await hearOthers();
    const answer = Buffer.concat(parts);
    this.#isOver = isPanic(answer);
    if (answer.length) this.push(answer);
    if (!this.#isOver) return;
    this.#panicked();
    setImmediate(() => this.destroy());
  }
}

/** Looks for an error of that severity among the messages, each of which is a letter, its length and its fields. */
function isPanic(answer: Buffer) {
  for (let at = 0; at + 5 <= answer.length; at += 1 + answer.readInt32BE(at + 1)) {
    const isError = answer[at] === 'E'.charCodeAt(0);
    if (isError && answer.subarray(at, at + 1 + answer.readInt32BE(at + 1)).includes('\0VPANIC\0'))
      return true;
  }
  return false;
}
