import { Worker } from 'node:worker_threads';
import type { Question } from '../../../city/agents/thread.ts';

/** Created by the build. */
const THREAD = './.build/adviser.js';

/** Writes an adviser's answer in a worker thread, so that it doesn't block the server. */
export function think(question: Question) {
  return new Promise<string>((answer, failed) => {
    const thread = new Worker(THREAD, { workerData: question });
    thread.once('message', answer);
    thread.once('error', failed);
    thread.once('exit', () => failed(new Error('The adviser left without an answer')));
  });
}
