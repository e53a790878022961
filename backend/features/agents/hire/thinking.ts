import { Worker } from 'node:worker_threads';
import type { Question } from '../../../city/agents/thread.ts';

/** Built beside the server. */
const THREAD = './.build/adviser.js';

/** Has a letter written while the city goes on. */
export function think(question: Question) {
  return new Promise<string>((answer, failed) => {
    const thread = new Worker(THREAD, { workerData: question });
    thread.once('message', answer);
    thread.once('error', failed);
    thread.once('exit', () => failed(new Error('The adviser left without an answer')));
  });
}
