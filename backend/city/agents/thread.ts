/** Runs in a worker thread: for a large empire, an answer takes seconds and would block the server. */
import { parentPort, workerData } from 'node:worker_threads';
import { seededDice } from '../founding/dice.ts';
import { movesFor, moveToSaveFor, type Subject, type Town } from './adviser.ts';
import type { Client } from './forecast.ts';
import { type Findings, withoutClashes, writeLetter } from './letter.ts';

export interface Question {
  client: Client;
  town: Town;
  subjects: Subject[];
  /** The most moves to suggest, without repairs. */
  most: number;
  found: Omit<Findings, 'moves'>;
  seed: number;
}

const ALL_SUBJECTS: Subject[] = ['repair', 'shop', 'home', 'service', 'decoration', 'upgrade', 'land'];

/** Looks at all subjects if the requested ones have no moves, as the player has paid for advice. */
function plan({ client, town, subjects, most }: Question): Pick<Findings, 'moves' | 'missing'> {
  for (const choice of subjects.length ? [subjects, ALL_SUBJECTS] : []) {
    const moves = movesFor(client, town, choice, most);
    if (moves.length) return { moves };
    const later = moveToSaveFor(client, town, choice);
    if (later) return { moves: [later], missing: later.cost - client.coins };
  }
  return { moves: [] };
}

function answer(question: Question) {
  const { found, seed } = question;
  return writeLetter(withoutClashes({ ...found, ...plan(question) }), seededDice(seed));
}

parentPort?.postMessage(answer(workerData));
