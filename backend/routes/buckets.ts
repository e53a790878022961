import fs from 'node:fs/promises';
import path from 'node:path';
import { DAY, HOUR, WEEK } from '../../records/time.ts';
import { type Call, everyRound, type Reading, type ServerContext } from '../define.ts';
import { picturesIn } from '../pictures/files.ts';

interface Bucket {
  /** Where an account may put its pictures. Guests may only bring charts, whose names nobody can guess. */
  folder?(account: string): string;
  /** The pictures that the city shows, from every column that names some. All others go after a while. */
  shown(call: Reading): Promise<{ name: string }[]>;
}

/** What was thrown away may come back for so long, from another tab. */
const THROWN_AWAY = WEEK;
/** As long as a copy of the city may still name a picture, with a day to spare. */
const UNSEEN = WEEK + 2 * DAY;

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
  // The city itself puts the others there, as they come with what they show.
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

/** Takes away what was brought and never shown, or is shown no longer. */
export const unseenPictures = everyRound(DAY / 1000, async (context) => {
  await context.atomic(forgetThrownAway);
  for (const [name, bucket] of buckets) await clear(context, name, bucket.shown, UNSEEN);
});

/** What is on chain, may still be paid for or stands anywhere stays, whatever its maker has thrown away. */
export async function forgetThrownAway(call: Call) {
  const before = new Date(call.now.getTime() - THROWN_AWAY);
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

/** Whoever draws on a chart calls a price right after; guests bring charts, too. */
export const unnamedCharts = everyRound(HOUR / 4000, (context) => clear(context, 'charts', drawings, HOUR));

async function clear(
  { settings, atomic }: ServerContext,
  bucket: string,
  shown: Bucket['shown'],
  time: number,
) {
  const folder = path.join(picturesIn(settings), bucket);
  const files = await fs.readdir(folder, { recursive: true, withFileTypes: true }).catch(() => []);
  if (!files.length) return;
  const seen = new Set((await atomic(shown)).map(({ name }) => path.join(folder, name)));
  // Those of another city, which may come back: this one may have begun with an empty database beside them.
  const founded = await atomic((call) => call.one<{ at: Date }>`select min(done_at) as at from steps`);
  const first = founded?.at.getTime() ?? Number.POSITIVE_INFINITY;
  for (const file of files) {
    const picture = path.join(file.parentPath, file.name);
    // Another server may have taken it away by now.
    const found = file.isFile() && (await fs.stat(picture).catch(() => undefined));
    if (!found) continue;
    const now = new Date();
    const age = now.getTime() - found.mtimeMs;
    // Its time tells when it was shown last.
    if (seen.has(picture)) age > DAY && (await fs.utimes(picture, now, now).catch(() => {}));
    else if (found.mtimeMs >= first && age > time) await fs.rm(picture, { force: true });
  }
}
