import type { IncomingMessage } from 'node:http';
import { limitConcurrency } from '../database/concurrency.ts';
import type { Visitor } from '../database/request-context.ts';
import { need, Refused } from '../define.ts';

interface Limits {
  /** Bytes of one body: from somebody who has signed in, and from anybody else. */
  players: number;
  guests: number;
  /** Of all that are on their way together. */
  together: number;
  /** For how many milliseconds nothing may come. */
  silence: number;
  /** For how many more what came in vain is read to its end. */
  farewell: number;
}

/** A drawing of a chart, the largest thing that guests send, is half as large. */
const LIMITS: Limits = {
  players: 2_000_000,
  guests: 200_000,
  together: 64_000_000,
  silence: 10_000,
  farewell: 10_000,
};

/** In bytes: most calls are far smaller, and are here at once. */
const LARGE = 20_000;
/** Of large ones, for each visitor: reading a thousand at once would take all of the server's time. */
const AT_ONCE = 3;

function sizeOf({ headers }: IncomingMessage) {
  return Number(headers['content-length'] ?? Number.POSITIVE_INFINITY);
}

/** Reads what visitors send, and never keeps more of it than the server has room for. */
export function bodyReader({ players, guests, together, silence, farewell }: Limits = LIMITS) {
  /** How to give up each body that is on its way, the one that began first in front. */
  const coming = new Set<(reason: Refused) => void>();
  let held = 0;
  const inTurn = limitConcurrency(AT_ONCE);

  return async function bodyOf(request: IncomingMessage, { account, network }: Visitor) {
    if (!request.headers['content-length'] && !request.headers['transfer-encoding']) return Buffer.alloc(0);
    const readIt = () => read(request, account ? players : guests);
    return sizeOf(request) > LARGE ? inTurn(account ?? network, readIt) : readIt();
  };

  async function read(request: IncomingMessage, most: number) {
    // Its visitor has left while it waited.
    need(!request.destroyed, 'cut_off');
    return new Promise<Buffer>((done, failed) => {
      const parts: Buffer[] = [];
      let size = 0;
      const stalled = setTimeout(() => drop(new Refused('too_slow', 408)), silence);

      function end() {
        clearTimeout(stalled);
        coming.delete(giveUp);
        held -= size;
        request.off('data', take).off('end', finish).off('close', cutOff);
      }

      function drop(reason: Refused) {
        end();
        failed(reason);
      }

      /** Browsers hear an answer only when they have sent everything, so the rest is thrown away for a while. */
      function giveUp(reason: Refused) {
        end();
        parts.length = 0;
        const answer = () => {
          clearTimeout(late);
          request.off('end', answer).off('close', answer);
          failed(reason);
        };
        const late = setTimeout(answer, farewell);
        request.on('end', answer).on('close', answer).resume();
      }

      function take(part: Buffer) {
        stalled.refresh();
        size += part.length;
        held += part.length;
        if (size > most) return giveUp(new Refused('too_large', 413));
        parts.push(part);
        // Players' calls are here at once, so whoever has been sending for longest is no loss to them.
        const [slowest] = coming;
        if (held > together) slowest?.(new Refused('try_again', 503));
      }

      function finish() {
        end();
        done(Buffer.concat(parts));
      }

      function cutOff() {
        drop(new Refused('cut_off'));
      }

      coming.add(giveUp);
      request.on('data', take).on('end', finish).on('close', cutOff);
    });
  }
}
