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

function answer({ client, town, subjects, most, found, seed }: Question) {
  const moves = movesFor(client, town, subjects, most);
  const later = moves.length ? undefined : moveToSaveFor(client, town, subjects);
  const findings = later
    ? { ...found, moves: [later], missing: later.cost - client.coins }
    : { ...found, moves };
  return writeLetter(withoutClashes(findings), rollFrom(seed));
}

parentPort?.postMessage(answer(workerData));
