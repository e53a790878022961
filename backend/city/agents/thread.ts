/** Works out one answer in a thread of its own: for a large empire that takes seconds, in which the city goes on. */
import { parentPort, workerData } from 'node:worker_threads';
import { rollFrom } from '../founding/dice.ts';
import { movesFor, moveToSaveFor, type Subject, type Town } from './adviser.ts';
import type { Client } from './forecast.ts';
import { type Findings, withoutClashes, writeLetter } from './letter.ts';

export interface Question {
  client: Client;
  town: Town;
  subjects: Subject[];
  /** So many moves beside the repairs. */
  most: number;
  found: Omit<Findings, 'moves'>;
  /** Picks the words. */
  seed: number;
}

const ALL: Subject[] = ['repair', 'shop', 'home', 'service', 'decoration', 'upgrade', 'land'];

/** What was asked for, now or with more coins. Where that would bring nothing, whoever has paid hears what would. */
function plan({ client, town, subjects, most }: Question): Pick<Findings, 'moves' | 'missing'> {
  for (const wanted of subjects.length ? [subjects, ALL] : []) {
    const moves = movesFor(client, town, wanted, most);
    if (moves.length) return { moves };
    const later = moveToSaveFor(client, town, wanted);
    if (later) return { moves: [later], missing: later.cost - client.coins };
  }
  return { moves: [] };
}

function answer(question: Question) {
  const { found, seed } = question;
  return writeLetter(withoutClashes({ ...found, ...plan(question) }), rollFrom(seed));
}

parentPort?.postMessage(answer(workerData));
