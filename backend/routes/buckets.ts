import fs from 'node:fs/promises';
import path from 'node:path';
import { DAY, HOUR, WEEK } from '../../records/time.ts';
import { type Call, everyWithContext, type Reading, type ServerContext } from '../define.ts';
import { picturesIn } from '../pictures/files.ts';

interface Bucket {
  /** The folder that an account may write to. Guests may only upload charts, whose names can't be guessed. */
  folder?(account: string): string;
  /** All pictures that the city still shows. Others are deleted after a while. */
  shown(call: Reading): Promise<{ name: string }[]>;
}

/** For this long, players can restore deleted works, such as from another tab. */
const UNDO_PERIOD = WEEK;
/** Backups may refer to a picture for eight days. Plus a day in reserve. */
const UNUSED_PERIOD = WEEK + 2 * DAY;

const drawings: Bucket['shown'] = (call) =>
  call.all`select picture as name from price_calls where picture is not null`;

export const buckets = new Map<string, Bucket>([
  ['charts', { folder: () => 'calls', shown: drawings }],
  [
    'clanlogos',
    {
      folder: (account) => `c/${account}`,
      shown: (call) => call.all`select logo->>'img' as name from clans where logo->>'img' is not null`,
    },
  ],
  // Players can't upload to the others. The server writes these pictures together with the works that they belong to.
  [
    'memes',
    {
      shown: (call) => call.all`select picture as name from memes where gone_at is null or work is not null`,
    },
  ],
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

/** Deletes uploaded pictures that are no longer shown, or never were. */
export const unseenPictures = everyWithContext(DAY / 1000, async (context) => {
  await context.atomic(deleteDiscardedWorks);
  for (const [name, bucket] of buckets) await clear(context, name, bucket.shown, UNUSED_PERIOD);
});

/** Keeps works that are on chain, may still be paid for, or are used anywhere. */
export async function deleteDiscardedWorks(call: Call) {
  const before = new Date(call.now.getTime() - UNDO_PERIOD);
  await call.all`update memes set work = null from creations
    where creations.id = work and deleted_at < ${before} and gone_at < ${before}`;
  await call.all`delete from creations where deleted_at < ${before} and token is null
    and not exists (select from creation_mints where creation = creations.id)
    and not exists (select from memes where work = creations.id)
    and not exists (select from contest_entries where work = creations.id)
    and not exists (select from plots where design ->> 'cr' = creations.id::text)
    and not exists (select from village_homes where work = creations.id)
    and not exists (select from lake_lots where work = creations.id)`;
  await call.all`delete from nft_works where dropped_at < ${before} and minted_at is null
    and not exists (select from payments where kind = 'nftmint' and code = nft_works.id::text and outcome is null)
    and not exists (select from nft_editions where work = nft_works.id)
    and not exists (select from nft_sales where work = nft_works.id)
    and not exists (select from nft_reports where work = nft_works.id)`;
}

/**
 * Players upload a chart right before they call a price. Guests upload charts, too, so unused ones are deleted soon.
 */
export const unnamedCharts = everyWithContext(HOUR / 4000, (context) =>
  clear(context, 'charts', drawings, HOUR),
);

async function clear(
  { settings, atomic }: ServerContext,
  bucket: string,
  shown: Bucket['shown'],
  time: number,
) {
  const folder = path.join(picturesIn(settings), bucket);
  const files = await fs.readdir(folder, { recursive: true, withFileTypes: true }).catch(() => []);
  if (!files.length) return;
  const used = new Set((await atomic(shown)).map(({ name }) => path.join(folder, name)));
  // Older files belong to another city, which may come back: this one may have started with an empty database.
  const founded = await atomic((call) => call.one<{ at: Date }>`select min(done_at) as at from steps`);
  const first = founded?.at.getTime() ?? Number.POSITIVE_INFINITY;
  for (const file of files) {
    const picture = path.join(file.parentPath, file.name);
    // Another server may have deleted it meanwhile.
    const found = file.isFile() && (await fs.stat(picture).catch(() => undefined));
    if (!found) continue;
    const now = new Date();
    const age = now.getTime() - found.mtimeMs;
    // The file's time records when the picture was last in use.
    if (used.has(picture)) age > DAY && (await fs.utimes(picture, now, now).catch(() => {}));
    else if (found.mtimeMs >= first && age > time) await fs.rm(picture, { force: true });
  }
}
