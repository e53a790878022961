/** The folder of a city, and who may open it. */
import fs from 'node:fs';
import path from 'node:path';
import { OperatorError } from '../operator-error.ts';

/** Where a folder keeps its city, and the marks of one that is moving out or has moved. They go with it when it is emptied. */
export function pathsIn(dataDir: string) {
  const city = path.join(dataDir, 'city');
  return { city, moving: path.join(city, 'moving.txt'), moved: path.join(city, 'moved.txt') };
}

/** With those above it. The system's own way to do so never ends in a place that takes no folders, such as /proc. */
function makeFolder(folder: string) {
  if (fs.existsSync(folder)) return;
  makeFolder(path.dirname(folder));
  fs.mkdirSync(folder);
}

export function checkFolder(dataDir: string) {
  try {
    makeFolder(dataDir);
    // A file has nothing in it.
    fs.accessSync(`${dataDir}/.`, fs.constants.W_OK);
  } catch {
    throw new OperatorError(`The folder ${dataDir} can't be written: the city would be lost.`);
  }
}

/** Lets nobody play on in a city that others play elsewhere. */
export function checkNotMoved(dataDir: string) {
  const { city, moving, moved } = pathsIn(dataDir);
  const mark = [moved, moving].find((file) => fs.existsSync(file));
  if (!mark) return;
  const place = fs.readFileSync(mark, 'utf8').trim();
  throw new OperatorError(
    `The city in ${city} has moved to ${place}: set DATABASE_URL to it. To go on with the city as it was before, delete ${mark}.`,
  );
}
