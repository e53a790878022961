import { studioRules } from '../../../../records/furnishing/nft-studio.ts';
import { DAY } from '../../../../records/time.ts';
import { endBids, isBeingPaid } from '../../../city/coins/agreements/bids.ts';
import { NFT } from '../../../city/furnishing/nft-studio/editions.ts';
import { votersAmong } from '../../../city/hall/persons.ts';
import { type Call, int, need, proc } from '../../../define.ts';
import { LIMITS } from '../../players/chat/manners.ts';

/** Hides a work after enough reports. New accounts don't count, and players who share a home count once. */
export const empire_nft_report = proc({ p_art: int }, async (call, { p_art }) => {
  const me = await call.me();
  const work = await call.one<{ creator: string }>`select creator from nft_works
    where id = ${p_art} and minted_at is not null`;
  need(work, 'listing_gone');
  need(work.creator !== me.id, 'own_listing');
  const today = await call.one<{ count: number }>`select count(*)::int from nft_reports
    where player = ${me.id} and at > ${new Date(call.now.getTime() - DAY)}`;
  need(today && today.count < LIMITS.reportsPerDay, 'many_reports');
  await call.all`insert into nft_reports values (${p_art}, ${me.id}, ${call.now}) on conflict do nothing`;

  const reports = await call.all<{ player: string }>`select player from nft_reports where work = ${p_art}`;
  const persons = await votersAmong(
    call,
    reports.map(({ player }) => player),
  );
  if (persons.length < studioRules.reports) return true;
  await call.all`update nft_works set hidden_at = coalesce(hidden_at, ${call.now}) where id = ${p_art}`;
  await endSales(call, p_art);
  return true;
});

/** Ends auctions and offers for a hidden work. Buyers who are already paying still get it. */
async function endSales(call: Call, work: number) {
  const forSale = await call.all<{ id: number }>`select id from nft_editions where work = ${work} and id in (
      select thing from auctions where kind = ${NFT} and closed_at is null
      union select thing from offers where kind = ${NFT} and status in ('open', 'accepted'))`;
  for (const { id } of forSale) if (!(await isBeingPaid(call, NFT, id))) await endBids(call, NFT, id);
}
