import { Worker } from 'node:worker_threads';
import type { Question } from '../../../city/agents/thread.ts';

/** Created by the build. */
const WORKER_SCRIPT = './.build/adviser.js';

/** Writes an adviser's answer in a worker thread, so that it doesn't block the server. */
export function writeAnswer(question: Question) {
  return new Promise<string>((answer, failed) => {
    const thread = new Worker(WORKER_SCRIPT, { workerData: question });
    thread.once('message', answer);
    thread.once('error', failed);
    thread.once('exit', () => failed(new Error('The adviser left without an answer')));
  });
}
