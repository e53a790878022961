import fs from 'node:fs';
import path from 'node:path';
import { OperatorError } from '../operator-error.ts';

/**
 * The database folder, and the marker files of a city that is moving or has moved to a PostgreSQL server. They lie in
 * the folder, so that emptying it removes them.
 */
export function pathsIn(dataDir: string) {
  const city = path.join(dataDir, 'city');
  return { city, moving: path.join(city, 'moving.txt'), moved: path.join(city, 'moved.txt') };
}

/** Creates a folder and its parents. Under /proc, which can't hold any, a recursive `fs.mkdirSync` never returns. */
function makeFolder(folder: string) {
  if (fs.existsSync(folder)) return;
  makeFolder(path.dirname(folder));
  fs.mkdirSync(folder);
}

export function checkFolder(dataDir: string) {
  try {
    makeFolder(dataDir);
    // With `/.`, the check also fails for a file.
    fs.accessSync(`${dataDir}/.`, fs.constants.W_OK);
  } catch {
    throw new OperatorError(`The folder ${dataDir} can't be written: the city would be lost.`);
  }
}

/** Refuses to open a city that has moved to a PostgreSQL server: players may be playing there. */
export function checkNotMoved(dataDir: string) {
  const { city, moving, moved } = pathsIn(dataDir);
  const mark = [moved, moving].find((file) => fs.existsSync(file));
  if (!mark) return;
  const place = fs.readFileSync(mark, 'utf8').trim();
  const state = mark === moved ? 'has moved' : 'may have moved';
  throw new OperatorError(
    `The city in ${city} ${state} to ${place}: set DATABASE_URL to it. To continue with the old copy instead, delete ${mark}.`,
  );
}
