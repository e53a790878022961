import { distance, land, whyNotBuy } from '../../../records/land/land-sale.ts';
import { INVITED_WITHIN, WELCOME, type Welcome } from '../../../records/players/invites.ts';
import { ISLAND } from '../../../records/plots.ts';
import { registerFor } from '../../city/land/land-register.ts';
import { wasInvitedBy } from '../../city/players/invites.ts';
import { inform } from '../../city/players/notices.ts';
import { touchesRoad } from '../../city/plots/buildings.ts';
import { type Point, worthOfLand } from '../../city/plots/ground.ts';
import { type Call, need, type Player, proc, type Reading, reads, text } from '../../define.ts';

/** Where friends start if the player has no land yet: among ordinary neighbourhoods. */
const MIDTOWN = { x: 52, y: 52 };

/** The exact name of the player whose link a visitor has followed, or null if there is no such player. */
export const empire_inviter = reads({ p_ref: text }, async (call, { p_ref }) => {
  const friend = await playerBehind(call, p_ref);
  return friend?.handle ?? null;
});

/** Records who has invited a new player, once, and welcomes them with coins and a plot. */
export const empire_referral = proc({ p_ref: text }, async (call, { p_ref }): Promise<Welcome> => {
  const me = await call.me();
  const friend = await playerBehind(call, p_ref);
  need(friend, 'bad_handle');
  need(friend.id !== me.id && !(await wasInvitedBy(call, friend, me, 'game')), 'self_ref');
  need(call.now.getTime() - me.created_at.getTime() <= INVITED_WITHIN, 'ref_too_late');
  const isFirst = await call.one`insert into invited_players values (${me.id}, ${friend.id}, ${call.now})
    on conflict do nothing returning player`;
  need(isFirst, 'ref_done');
  await call.pay(me.id, WELCOME, 'invite');
  const text = `🎁 ${me.handle} came with your link`;
  await inform(call, [friend.id], { about: `invited ${me.id}`, text, screen: 'invite', sender: me.id });
  return { plot: await plotNear(call, friend, me) };
});

function playerBehind(call: Reading, name: string) {
  return call.one<Player>`select * from players where handle_key = ${name.toLowerCase()} and account is not null`;
}

/** Gives a new player the closest plot to their friend's land that they could also buy. It sells for nothing. */
async function plotNear(call: Call, friend: Player, me: Player): Promise<Point | null> {
  const friendsPlots =
    await call.all<Point>`select x, y from plots where owner = ${friend.id} and x < ${ISLAND}`;
  const from = friendsPlots.length ? friendsPlots : [MIDTOWN];
  const places = land
    .map((place) => ({ ...place, away: Math.min(...from.map((own) => distance(own, place))) }))
    .sort((one, other) => one.away - other.away);
  const register = await registerFor(call, me, places);
  for (const place of places) {
    if (whyNotBuy([place], register) || !(await touchesRoad(call, [place]))) continue;
    const plot = await call.one<Point>`insert into plots (x, y, owner, land, paid)
      values (${place.x}, ${place.y}, ${me.id}, ${worthOfLand(place)}, 0) on conflict do nothing returning x, y`;
    if (plot) return plot;
  }
  return null;
}
