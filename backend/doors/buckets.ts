import fs from 'node:fs/promises';
import path from 'node:path';
import { everyRound, type Reading } from '../define.ts';
import { picturesIn } from '../pictures/files.ts';

interface Bucket {
  /** Where an account may put its pictures. Guests may only bring charts, whose names nobody can guess. */
  folder?(account: string): string;
  /** The pictures that the city shows. All others go after a day. */
  shown(call: Reading): Promise<{ name: string }[]>;
}

/** Until there is a page that shows them. */
const none = async () => [];

export const buckets = new Map<string, Bucket>([
  ['memes', { folder: (account) => account, shown: (call) => call.all`select picture as name from memes` }],
  ['charts', { folder: () => 'calls', shown: none }],
  [
    'clanlogos',
    {
      folder: (account) => `c/${account}`,
      shown: (call) => call.all`select logo->>'img' as name from clans where logo->>'img' is not null`,
    },
  ],
  // The city itself puts them there, as they come with what they show.
  [
    'creations',
    {
      shown: (call) => call.all`select picture as name from creations
        union select picture from contest_entries`,
    },
  ],
]);

const DAY = 86_400;

/** Takes away what was brought and never shown, or is shown no longer. */
export const unseenPictures = everyRound(DAY, async ({ settings, atomic }) => {
  for (const [bucket, { shown }] of buckets) {
    const folder = path.join(picturesIn(settings), bucket);
    const files = await fs.readdir(folder, { recursive: true, withFileTypes: true }).catch(() => []);
    const seen = new Set((await atomic(shown)).map(({ name }) => path.join(folder, name)));
    for (const file of files) {
      const picture = path.join(file.parentPath, file.name);
      if (!file.isFile() || seen.has(picture)) continue;
      const { mtimeMs } = await fs.stat(picture);
      if (Date.now() - mtimeMs > DAY * 1000) await fs.rm(picture);
    }
  }
});
