import { GIFT, type Gift, MAX_LENGTHS } from '../../../records/players/profiles.ts';
import { mostToGiveTo } from '../../city/coins/favours.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { contactNamed } from '../../city/players/contacts.ts';
import { give } from '../../city/players/gifts.ts';
import { int, need, optional, proc, type Reading, reads, text } from '../../define.ts';
import { hasLink, tidy, withoutLinksTo } from './chat/manners.ts';

const MAX_GIFTS = 20;

export const empire_gift = proc(
  { p_handle: text, p_amount: int, p_note: optional(text) },
  async (call, { p_handle, p_amount: coins, p_note }, { siteAddress }) => {
    const me = await call.me();
    need(p_handle.toLowerCase() !== me.handle_key, 'gift_self');
    need(coins >= GIFT.least && coins <= GIFT.most, 'gift_amount');
    const words = tidy(p_note ?? '');
    need(words.length <= MAX_LENGTHS.note, 'bad_note');
    need(!hasLink(withoutLinksTo(siteAddress, words)), 'no_links');
    const receiver = await contactNamed(call, me, p_handle);
    const got = await give(call, me, receiver, coins, words || null);
    await recordAction(call, me, 'sendGift');
    return { to: receiver.handle, got };
  },
);

/** The most coins that the player can give another one now, in any way. Null if there is no limit. */
export const empire_may_give = reads({ p_to: text }, async (call, { p_to }) => {
  const me = await call.me();
  const other = await contactNamed(call, me, p_to);
  return other.isNeighbour ? null : Math.floor(await mostToGiveTo(call, other, me));
});

/** The latest gifts to a player or, with `newOnly`, all that they haven't been told about. */
export function giftsTo(call: Reading, { id }: { id: string }, newOnly = false) {
  return call.all<Gift>`select handle as "from", note, got as coins, at from gifts join players on players.id = sender
    where receiver = ${id} and not (${newOnly} and told) order by at desc limit ${newOnly ? null : MAX_GIFTS}`;
}

export const empire_gifts_me = reads({}, async (call) => ({ got: await giftsTo(call, await call.me()) }));
