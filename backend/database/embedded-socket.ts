import { Duplex } from 'node:stream';
import type { PGlite } from '@electric-sql/pglite';

/**
 * What the PostgreSQL client takes for its connection to a server. All messages of a statement reach the
 * embedded database together, as each visit costs as much as a small statement.
 */
export class EmbeddedSocket extends Duplex {
  readonly #embedded: PGlite;

  constructor(embedded: PGlite) {
    super();
    this.#embedded = embedded;
  }

  connect() {
    process.nextTick(() => this.emit('connect'));
  }

  setNoDelay() {}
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
    const answer: Buffer[] = [];
    const onRawData = (part: Uint8Array) => answer.push(Buffer.from(part));
    // Its own file system writes through to the disk.
    await this.#embedded.execProtocolRawStream(message, { syncToFs: false, onRawData });
    if (answer.length) this.push(Buffer.concat(answer));
  }
}
