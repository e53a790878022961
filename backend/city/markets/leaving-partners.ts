/** Partners of a business that is removed or changes hands. */
import { buildingRefund } from '../../../records/buildings.ts';
import { type Building, type Call, ending, type Player, type Reading } from '../../define.ts';
import { endBids } from '../coins/agreements/bids.ts';
import { discountOn } from '../coins/agreements/first-shop-discounts.ts';
import { aboutPart, type Partnership } from '../coins/agreements/parts.ts';
import { collectOrLend, payLender, playerOf } from '../coins/debts.ts';
import { inCoins } from '../economy/amounts.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { inform } from '../players/notices.ts';
import { withdrawNotices } from '../withdraw-notices.ts';

function partnersOf(call: Reading, { building }: Building) {
  return call.all<Partnership>`select * from partners
    where building = ${building} and since is not null order by since, id`;
}

/** Returns what the partners got back. */
async function payOut(call: Call, business: Building, most: number) {
  const owner = await playerOf(call, business.owner);
  let paid = 0;
  for (const part of await partnersOf(call, business)) {
    const coins = Math.min(part.price, most - paid);
    await payLender(call, await playerOf(call, part.player), owner, coins, 'part paid back');
    await notifyPartner(call, owner, business, part, coins);
    paid += coins;
  }
  await endPartsOf(call, business);
  return paid;
}

function notifyPartner(call: Call, owner: Player, { item }: Building, part: Partnership, coins: number) {
  const refundText = coins ? `, and your ${inCoins(coins)} come back to you` : '';
  return inform(call, [part.player], {
    about: aboutPart(part.id),
    text: `🤝 ${owner.handle}’s ${itemByCode.get(item)?.name} is gone${refundText}`,
    screen: 'partners',
  });
}

/** Explains the missing coins to an owner who was away. */
async function notifyOwner(call: Call, { owner, building, item }: Building, paid: number) {
  if (!paid) return;
  await inform(call, [owner], {
    about: `partners of ${building}`,
    text: `🤝 The partners of your ${itemByCode.get(item)?.name} get ${inCoins(paid)} back from you`,
    screen: 'partners',
  });
}

/** The new owner only takes over what the city would refund for the business. The previous owner pays the rest now. */
async function settle(call: Call, business: Building, owner: Player) {
  const parts = await partnersOf(call, business);
  const cost = (itemByCode.get(business.item)?.cost ?? 0) - (await discountOn(call, business));
  let left = buildingRefund({ cost });
  let paid = 0;
  const name = `${(await playerOf(call, business.owner)).handle}’s ${itemByCode.get(business.item)?.name}`;
  for (const { id, player, pct, price } of parts) {
    const covered = Math.min(price, left);
    left -= covered;
    const rest = price - covered;
    const due =
      rest &&
      (await collectOrLend(call, await playerOf(call, player), await playerOf(call, business.owner), rest));
    paid += due;
    const refundText = due ? ` · ${inCoins(due)} of what you paid come back to you` : '';
    const text =
      player === owner.id
        ? due && `${inCoins(due)} that you paid for your part of ${name} come back to you`
        : `${name} belongs to ${owner.handle} now · you keep your ${pct}%${refundText}`;
    if (text) await inform(call, [player], { about: aboutPart(id), text: `🤝 ${text}`, screen: 'partners' });
    if (!rest) continue;
    await call.all`update partners set price = ${covered}, bought_for = bought_for - ${rest}::bigint where id = ${id}`;
  }
  await notifyOwner(call, business, paid);
}

/** With `partner`, only ends invitations and this player's part. */
async function endPartsOf(call: Call, { building }: Building, partner: string | null = null) {
  const ended = await call.all<
    Partnership & { since: Date | null }
  >`delete from partners where building = ${building}
    and (${partner}::text is null or since is null or player = ${partner}) returning id, since`;
  for (const { id, since } of ended) {
    if (!since) await withdrawNotices(call, aboutPart(id));
    await endBids(call, 'share', id);
  }
}

export const parts = ending({
  payOut,
  /** Partners stay when a business is sold. Invitations end, and so does the new owner's own part. */
  async handOver(call, business, owner) {
    await settle(call, business, owner);
    await endPartsOf(call, business, owner.id);
  },
  /** Removing a business, or letting it decay, costs its owner as much as a sale. */
  async end(call, business) {
    const owner = await playerOf(call, business.owner);
    let paid = 0;
    for (const part of await partnersOf(call, business)) {
      const due = await collectOrLend(call, await playerOf(call, part.player), owner, part.price);
      await notifyPartner(call, owner, business, part, due);
      paid += due;
    }
    await notifyOwner(call, business, paid);
    await endPartsOf(call, business);
  },
});
