/** Construction in the city. $KORL finishes it at once. */
import { type BuildJob, rushPrice } from '../../../records/building-time.ts';
import type { BuiltPlot } from '../../city/plots/buildings.ts';
import { isOpen } from '../../city/plots/construction.ts';
import { need, type Order, type Player, type Reading, reads, sale } from '../../define.ts';

export const empire_build_queue = reads({}, async (call) => {
  const me = await call.signedInPlayer();
  return call.all<BuildJob>`select x, y, works as kind, works_from as started_at, ready_at,
      owner is not distinct from ${me?.id ?? null} as mine
    from plots where ready_at > ${call.now} order by x, y`;
});

async function siteOf(call: Reading, owner: Player, { x, y }: Order) {
  const site =
    await call.one<BuiltPlot>`select * from plots where x = ${x} and y = ${y} and owner = ${owner.id}`;
  need(site, 'not_yours');
  need(!isOpen(site, call.now), 'built_already');
  return site;
}

export const rush = sale({
  async offer(call, buyer, order) {
    const { ready_at, works_from } = await siteOf(call, buyer, order);
    const minutes = ((ready_at?.getTime() ?? 0) - call.now.getTime()) / 60_000;
    return { price: { korl: rushPrice(minutes) }, since: works_from };
  },
  async handOver(call, buyer, order) {
    const { x, y, works_from } = await siteOf(call, buyer, order);
    // The construction that the player paid for is done, and the next one has begun.
    need(works_from && works_from <= order.made_at, 'built_already');
    await call.all`update plots set ready_at = ${call.now} where x = ${x} and y = ${y}`;
  },
});
