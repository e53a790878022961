import type { IncomingMessage } from 'node:http';
import { limitConcurrency } from '../database/concurrency.ts';
import type { Visitor } from '../database/request-context.ts';
import { need, Refused } from '../define.ts';

interface Limits {
  /** Bytes per body. */
  players: number;
  guests: number;
  /** Bytes of all unfinished bodies together. */
  total: number;
  /** Milliseconds without data after which a request times out. */
  idleTimeout: number;
  /** Milliseconds for which the rest of a refused body is still read. */
  discardTimeout: number;
}

/** The largest requests of guests are chart drawings, with half of their limit. */
const LIMITS: Limits = {
  players: 2_000_000,
  guests: 200_000,
  total: 64_000_000,
  idleTimeout: 10_000,
  discardTimeout: 10_000,
};

/** Bytes. Larger bodies wait in a queue. Most calls are far smaller. */
const QUEUED_SIZE = 20_000;
/** Large bodies per visitor. Reading a thousand at once would block the server. */
const MAX_CONCURRENT = 3;

function sizeOf({ headers }: IncomingMessage) {
  return Number(headers['content-length'] ?? Number.POSITIVE_INFINITY);
}

export function bodyReader({ players, guests, total, idleTimeout, discardTimeout }: Limits = LIMITS) {
  /** Aborts unfinished bodies, the oldest first. */
  const pendingAborts = new Set<(reason: Refused) => void>();
  let buffered = 0;
  const inTurn = limitConcurrency(MAX_CONCURRENT);

  return async function bodyOf(request: IncomingMessage, { account, network }: Visitor) {
    if (!request.headers['content-length'] && !request.headers['transfer-encoding']) return Buffer.alloc(0);
    const readIt = () => read(request, account ? players : guests);
    return sizeOf(request) > QUEUED_SIZE ? inTurn(account ?? network, readIt) : readIt();
  };

  async function read(request: IncomingMessage, most: number) {
    // The client disconnected while the request was queued.
    need(!request.destroyed, 'cut_off');
    return new Promise<Buffer>((done, failed) => {
      const parts: Buffer[] = [];
      let size = 0;
      const stalled = setTimeout(() => drop(new Refused('too_slow', 408)), idleTimeout);

      function end() {
        clearTimeout(stalled);
        pendingAborts.delete(giveUp);
        buffered -= size;
        request.off('data', take).off('end', finish).off('close', cutOff);
      }

      function drop(reason: Refused) {
        end();
        failed(reason);
      }

      /**
       * Discards the rest for a while before it responds, as browsers only read a response after sending everything.
       */
      function giveUp(reason: Refused) {
        end();
        parts.length = 0;
        const answer = () => {
          clearTimeout(late);
          request.off('end', answer).off('close', answer);
          failed(reason);
        };
        const late = setTimeout(answer, discardTimeout);
        request.on('end', answer).on('close', answer).resume();
      }

      function take(part: Buffer) {
        stalled.refresh();
        size += part.length;
        buffered += part.length;
        if (size > most) return giveUp(new Refused('too_large', 413));
        parts.push(part);
        // Drops the slowest upload. Players' calls are small, so this doesn't affect them.
        const [slowest] = pendingAborts;
        if (buffered > total) slowest?.(new Refused('try_again', 503));
      }

      function finish() {
        end();
        done(Buffer.concat(parts));
      }

      function cutOff() {
        drop(new Refused('cut_off'));
      }

      pendingAborts.add(giveUp);
      request.on('data', take).on('end', finish).on('close', cutOff);
    });
  }
}
