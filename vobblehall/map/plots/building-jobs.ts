import type { BuildJob } from '../../../records/building-time.ts';
import type { PlotTile } from '../../../records/city.ts';
import { plotKey } from '../../../records/plots.ts';
import { cachedReader, createAnswerCache } from '../../core/answer-cache.ts';
import { rpc } from '../../core/backend.ts';
import { cityNow } from '../../shared/city-clock.ts';

const lastJobs = createAnswerCache<BuildJob[]>();
const readJobs = cachedReader(lastJobs, async () => (await rpc('empire_build_queue')) ?? [], 0, {
  follows: ['building_sites'],
  maxAge: Number.POSITIVE_INFINITY,
});

/** Adds construction jobs to plots that are being loaded. */
export async function withJobs(reading: Promise<PlotTile[]>, force = false) {
  const request = readJobs(force).catch(() => lastJobs.d ?? []);
  const tiles = await reading;
  const jobs = new Map((await request).map((job) => [plotKey(job.x, job.y), job]));
  for (const tile of tiles) {
    const job = jobs.get(plotKey(tile.x, tile.y));
    if (job) tile.job = job;
  }
  return tiles;
}

/** The construction job of a building that isn't finished yet. */
export function bqAt(tile: PlotTile | null | undefined) {
  return tile?.job && bqLeft(tile.job) > 0 ? tile.job : undefined;
}

/** Seconds until the building opens. */
export function bqLeft({ ready_at }: BuildJob) {
  return Math.max(0, (Date.parse(ready_at) - cityNow()) / 1000);
}
