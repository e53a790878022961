import { CARD_COLOURS, MAX_LENGTHS, type PlayerProfile } from '../../../records/players/profiles.ts';
import { ISLAND } from '../../../records/plots.ts';
import { playerNamed } from '../../city/players/contacts.ts';
import { need, proc, reads, text } from '../../define.ts';
import { hasLink, hasLinkOrScam, tidy } from './chat/manners.ts';

/** A player's public profile, or null if they own nothing yet. */
export const empire_profile = reads({ p_handle: text }, async (call, { p_handle }) => {
  const person = await playerNamed(call, p_handle).catch(() => undefined);
  if (!person) return null;
  const { id, handle, created_at } = person;
  const profile = await call.one<Omit<PlayerProfile, 'handle' | 'joined'>>`select
      coalesce(color, ${CARD_COLOURS[0]}) as color, coalesce(bio, '') as bio, coalesce(fav, '') as fav,
      level, value, clan, coalesce((select avatar from page.empire_avatars where handle = ${handle}), '{}') as look,
      (select count(*) from worths where worths.value > empire.value and player <> ${id}) + 1 as rank,
      array(select title from page.empire_titles where handle = ${handle}) as titles,
      (select count(*) from plots where owner = ${id} and x < ${ISLAND}) as plots,
      (select count(*) from plots where owner = ${id} and x >= ${ISLAND}) as island,
      array(select code from paid_goals where player = ${id} and source = 'achievement') as ach,
      (select count(*) from editions where owner = ${id}) as limited,
      array(select json_build_object('item', code, 'n', count(*)) from plots join items on code = item
        where owner = ${id} and (kind <> 'deco' or svc is not null) group by code order by max(cost) desc, code) as buildings,
      array(select json_build_object('model', model) from vehicles where owner = ${id} order by paid desc, vehicles.id) as garage,
      (select json_build_object('won', count(*) filter (where winner = side), 'played', count(*))
        from bets join big_games using (week) where player = ${id} having count(*) > 0) as bets,
      array(select json_build_object('code', company, 'n', count) from company_shares
        where player = ${id} and count > 0 order by count desc, company) as shares,
      exists (select from creation_sales join creations using (token) left join wallets on address = seller
        where creator = ${id} and coalesce(player, creator) = creator) as seller,
      (select json_build_object('x', x, 'y', y) from plots join items on code = item
        where owner = ${id} and kind = 'home'
        order by exists(select from furniture where home = building) desc, coalesce(custom_cost, cost) desc, x, y
        limit 1) as home
    from empires empire left join profiles on player = ${id} where handle = ${handle}`;
  return profile ? { ...profile, handle, joined: created_at.toISOString() } : null;
});

/** The favourite ticker can start with a dollar sign. */
export const empire_set_profile = proc(
  { p_bio: text, p_color: text, p_fav: text },
  async (call, { p_bio, p_color: color, p_fav }) => {
    const me = await call.me();
    const bio = tidy(p_bio);
    need(bio.length <= MAX_LENGTHS.bio, 'bio_too_long');
    need(!hasLink(bio), 'bio_no_links');
    need(!hasLinkOrScam(bio), 'note_check');
    need(CARD_COLOURS.includes(color), 'bad_color');
    const fav = p_fav.trim().toUpperCase();
    need(/^(\$?[A-Z\d]+)?$/.test(fav) && fav.length <= MAX_LENGTHS.fav, 'bad_fav');
    await call.all`insert into profiles values (${me.id}, ${bio}, ${color}, ${fav})
      on conflict (player) do update set bio = excluded.bio, color = excluded.color, fav = excluded.fav`;
    return true;
  },
);
