import fs from 'node:fs/promises';
import path from 'node:path';
import { type Errand, everyRound, type Reading } from '../define.ts';
import { picturesIn } from '../pictures/files.ts';

interface Bucket {
  /** Where an account may put its pictures. Guests may only bring charts, whose names nobody can guess. */
  folder?(account: string): string;
  /** The pictures that the city shows, from every column that names some. All others go after a while. */
  shown(call: Reading): Promise<{ name: string }[]>;
}

const HOUR = 3600;
const DAY = 24 * HOUR;

const drawings: Bucket['shown'] = (call) =>
  call.all`select picture as name from price_calls where picture is not null`;

export const buckets = new Map<string, Bucket>([
  ['memes', { folder: (account) => account, shown: (call) => call.all`select picture as name from memes` }],
  ['charts', { folder: () => 'calls', shown: drawings }],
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
        union select picture from contest_entries
        union select unnest(case kind when 'image' then array[data, thumb] else array[thumb] end) from nft_works
          where dropped_at is null or exists (select from payments
            where kind = 'nftmint' and code = nft_works.id::text and outcome is null)`,
    },
  ],
]);

/** Takes away what was brought and never shown, or is shown no longer. */
export const unseenPictures = everyRound(DAY, async (errand) => {
  for (const [name, bucket] of buckets) await clear(errand, name, bucket.shown, DAY);
});

/** Whoever draws on a chart calls a price right after; guests bring charts, too. */
export const unnamedCharts = everyRound(HOUR / 4, (errand) => clear(errand, 'charts', drawings, HOUR));

async function clear({ settings, atomic }: Errand, bucket: string, shown: Bucket['shown'], seconds: number) {
  const folder = path.join(picturesIn(settings), bucket);
  const files = await fs.readdir(folder, { recursive: true, withFileTypes: true }).catch(() => []);
  if (!files.length) return;
  const seen = new Set((await atomic(shown)).map(({ name }) => path.join(folder, name)));
  // Those of another city, which may come back: this one may have begun with an empty database beside them.
  const founded = await atomic((call) => call.one<{ at: Date }>`select min(done_at) as at from steps`);
  const first = founded?.at.getTime() ?? Number.POSITIVE_INFINITY;
  for (const file of files) {
    const picture = path.join(file.parentPath, file.name);
    if (!file.isFile() || seen.has(picture)) continue;
    // Another server may have taken it away by now.
    const found = await fs.stat(picture).catch(() => undefined);
    if (found && found.mtimeMs >= first && Date.now() - found.mtimeMs > seconds * 1000)
      await fs.rm(picture, { force: true });
  }
}
