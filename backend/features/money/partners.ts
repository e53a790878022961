/** Owners sell other players a part of a business's rent. */
import type { MeRecord } from '../../../records/city.ts';
import { type PartnerShare, type Shareholder, takesPartners } from '../../../records/money/partners.ts';
import { endBids, isBeingPaid } from '../../city/coins/agreements/bids.ts';
import { aboutPart, type Partnership } from '../../city/coins/agreements/parts.ts';
import { payLender, playerOf } from '../../city/coins/debts.ts';
import { mostToGiveTo, recordFavours, whyNotAgree } from '../../city/coins/favours.ts';
import { payOutRent } from '../../city/coins/rents.ts';
import { inCoins } from '../../city/economy/amounts.ts';
import { whyNoRoom } from '../../city/economy/markets/partners.ts';
import { handOverPart, type OpenPartnership, partOf, whyNotPartner } from '../../city/markets/partners.ts';
import { needContact } from '../../city/players/contacts.ts';
import { inform } from '../../city/players/notices.ts';
import { itemOn, ownBuilding } from '../../city/plots/buildings.ts';
import { withdrawNotices } from '../../city/withdraw-notices.ts';
import {
  amount,
  bool,
  type Call,
  int,
  need,
  needAgreed,
  optional,
  type Player,
  proc,
  type Reading,
  Refused,
  reads,
  recordPart,
  type Side,
  text,
} from '../../define.ts';

/** All partnerships and invitations of the player, on either side. */
export const empire_partners_me = reads({}, async (call) => {
  const me = await call.me();
  const shares = await call.all<
    Omit<PartnerShare, 'refusal'>
  >`select partners.id, case when since is null then 'invited' else 'active' end as status,
      owner = ${me.id} as i_own, item, owners.handle as owner, players.handle as partner, pct,
      case bought_in when 'coins' then greatest(price, bought_for) else price end as price,
      bought_in is not distinct from 'korl' as is_kept, floor(partners.earned)::bigint as earned, x, y
    from partners join plots using (building)
      join players on players.id = player join players owners on owners.id = owner
    where ${me.id} in (player, owner) order by partners.id desc`;
  const isOffer = ({ status, i_own }: (typeof shares)[number]) => status === 'invited' && !i_own;
  const result: PartnerShare[] = [];
  for (const share of shares) {
    const refusal = isOffer(share) ? await whyNotAccept(call, me, await partOf(call, share.id)) : null;
    result.push({ ...share, refusal });
  }
  return result;
});

/** The partners of a business. Anyone can see them. */
export const empire_partners_at = reads({ p_x: int, p_y: int }, async (call, { p_x: x, p_y: y }) => {
  const me = await call.signedInPlayer();
  return call.all<Shareholder>`select partners.id, handle as partner, pct, floor(partners.earned)::bigint as earned,
      player is not distinct from ${me?.id ?? null} as mine
    from partners join plots using (building) join players on players.id = player
    where x = ${x} and y = ${y} and since is not null order by since, partners.id`;
});

/** The latest invitation that the player hasn't answered. */
async function offerTo(call: Reading, { id }: Player) {
  const offer = await call.one<Pick<PartnerShare, 'owner' | 'item' | 'pct' | 'price'>>`
    select handle as owner, item, pct, price
    from partners join plots using (building) join players on players.id = owner
    where player = ${id} and since is null order by partners.id desc limit 1`;
  return offer ?? null;
}

/** Per plot, the partners' part of the rent, and the price to buy them out. */
function sharedBy(call: Reading, { id }: Player) {
  return call.all<MeRecord['shared'][number]>`select x, y, sum(pct)::int as pct, sum(price)::bigint as owed
    from partners join plots using (building) where owner = ${id} and since is not null group by x, y`;
}

export const ownPartners = recordPart(async (call, me) => ({
  partner_offer: await offerTo(call, me),
  shared: await sharedBy(call, me),
}));

/** The player whom an owner wants to invite. AI players never answer, so they can't be invited. */
async function playerNamed(call: Reading, name: string) {
  const key = `@${name.trim().replace(/^@/, '').toLowerCase()}`;
  const player = await call.one<
    Player & { account: string | null }
  >`select * from players where handle_key = ${key}`;
  need(player, 'no_player');
  need(player.account, 'neighbour_partner');
  return player;
}

interface Invitation {
  p_x: number;
  p_y: number;
  p_handle: string;
  p_pct: number;
}

/** Checks what an owner offers. Refuses a part that the other player couldn't take at any price. */
async function partFor(call: Reading, me: Player, { p_x: x, p_y: y, p_handle, p_pct: pct }: Invitation) {
  const business = await ownBuilding(call, me, { x, y }, 'no_partners');
  const item = itemOn(business);
  need(item && takesPartners(item), 'no_partners');
  const partner = await playerNamed(call, p_handle);
  await needContact(call, me, partner);
  const parts = await call.all<Partnership>`select pct from partners where building = ${business.building}`;
  const refusal =
    whyNoRoom(
      parts.map((part) => part.pct),
      pct,
    ) ?? (await whyNotPartner(call, partner, { pct, business }));
  if (refusal) throw new Refused(refusal === 'part_big' ? 'other_part_big' : refusal);
  return { business, item, partner };
}

const invited = { p_x: int, p_y: int, p_handle: text, p_pct: int };

/** The range of prices that an owner can ask this player for a part. */
export const empire_partner_prices = reads(invited, async (call, part) => {
  const me = await call.me();
  const { partner } = await partFor(call, me, part);
  return { least: 0, most: Math.floor(await mostToGiveTo(call, me, partner)) };
});

export const empire_partner_invite = proc({ ...invited, p_price: amount }, async (call, part) => {
  const me = await call.me();
  const { p_pct: pct, p_price: price } = part;
  const { business, item, partner } = await partFor(call, me, part);
  const refusal = await whyNotAgree(call, { player: me, gain: price }, { player: partner, gain: -price });
  if (refusal) throw new Refused(refusal);
  const invitation = await call.one<{ id: number }>`insert into partners (building, player, pct, price)
    values (${business.building}, ${partner.id}, ${pct}, ${price}) returning id`;
  await inform(call, [partner.id], {
    about: aboutPart(invitation?.id ?? 0),
    text: `🤝 ${me.handle} offers you ${pct}% of their ${item.name} for ${inCoins(price)}`,
    screen: 'partners',
    sender: me.id,
  });
  return true;
});

/** Both sides' gains from the price of a part. The rent doesn't count. */
async function sidesOf(
  call: Reading,
  me: Player,
  { price, business }: OpenPartnership,
): Promise<[Side, Side]> {
  const owner = await playerOf(call, business.owner);
  return [
    { player: me, gain: -price },
    { player: owner, gain: price },
  ];
}

/** Why the player can't accept a part, apart from a lack of coins. */
async function whyNotAccept(call: Reading, me: Player, part: OpenPartnership) {
  // Buyers of the business have already seen who its partners are.
  if (part.business.listing !== null) return 'partner_sale';
  return (await whyNotPartner(call, me, part)) ?? whyNotAgree(call, ...(await sidesOf(call, me, part)));
}

async function accept(call: Call, me: Player, part: OpenPartnership) {
  const { price, business } = part;
  const refusal = await whyNotAccept(call, me, part);
  if (refusal) throw new Refused(refusal);
  const sides = await sidesOf(call, me, part);
  await recordFavours(call, ...sides);
  const owner = sides[1].player;
  const rent = await handOverPart(call, part, me);
  const paid = rent ? `, and you got the ${inCoins(rent)} of rent that waited there` : '';
  await inform(call, [owner.id], {
    about: aboutPart(part.id),
    text: `🤝 ${me.handle} has ${part.pct}% of your ${itemOn(business)?.name} now, for ${inCoins(price)}${paid}`,
    screen: 'partners',
  });
  if (!price) return;
  await call.pay(me.id, -price, 'part bought');
  await call.pay(owner.id, price, 'part sold');
}

export const empire_partner_answer = proc({ p_id: int, p_accept: bool }, async (call, { p_id, p_accept }) => {
  const me = await call.me();
  const part = await partOf(call, p_id);
  need(part.player === me.id && !part.since, 'part_gone');
  await withdrawNotices(call, aboutPart(p_id), me.id);
  if (p_accept) await accept(call, me, part);
  else await end(call, part);
  return true;
});

async function end(call: Call, { id }: OpenPartnership) {
  await call.all`delete from partners where id = ${id}`;
  await endBids(call, 'share', id);
}

/** The price to buy a part back. Partners who have paid another player more for it get that back. */
async function priceBack(call: Reading, me: Player, partner: Player, part: OpenPartnership) {
  const { price, bought_for, bought_in } = part;
  need(bought_in !== 'korl', 'part_kept');
  const more = (bought_for ?? 0) - price;
  if (more <= 0) return price;
  const refusal = await whyNotAgree(call, { player: me, gain: -more }, { player: partner, gain: more });
  if (refusal) throw new Refused(refusal);
  return price + more;
}

function notifyOfEnd(call: Call, me: Player, { id, player, pct, business }: OpenPartnership, price: number) {
  const name = itemOn(business)?.name;
  const isOwner = business.owner === me.id;
  const event = `bought your ${pct}% of the ${name} back for ${inCoins(price)}`;
  return inform(call, [isOwner ? player : business.owner], {
    about: aboutPart(id),
    text: `🤝 ${me.handle} ${isOwner ? event : `has given up ${pct}% of your ${name}`}`,
    screen: 'partners',
  });
}

/** The owner withdraws an invitation or buys a part back. Partners who leave get nothing. */
export const empire_partner_end = proc(
  { p_id: int, p_price: optional(amount) },
  async (call, { p_id, p_price }) => {
    const me = await call.me();
    const part = await partOf(call, p_id);
    const { player, business, since } = part;
    need([player, business.owner].includes(me.id), 'part_gone');
    need(!(await isBeingPaid(call, 'share', p_id)), 'listing_busy');
    if (since) {
      const owner = await playerOf(call, business.owner);
      await payOutRent(call, owner, business);
    }
    let price = 0;
    if (since && business.owner === me.id) {
      const partner = await playerOf(call, player);
      price = await priceBack(call, me, partner, part);
      needAgreed(price, p_price);
      if (price) await call.pay(me.id, -price, 'part bought back');
      await payLender(call, partner, me, price, 'part paid back');
    }
    if (since) await notifyOfEnd(call, me, part, price);
    else await withdrawNotices(call, aboutPart(p_id));
    await end(call, part);
    return true;
  },
);
