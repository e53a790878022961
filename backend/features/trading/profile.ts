import { CARD_COLOURS, MAX_LENGTHS } from '../../../records/players/profiles.ts';
import { meOnX } from '../../city/players/on-x.ts';
import { need, proc, text } from '../../define.ts';
import { faultIn, tidy } from '../players/chat/manners.ts';

/** Updates the trader's own text, which is also on their card in the city. */
export const save_profile = proc({ p_bio: text }, async (call, { p_bio }) => {
  const me = await meOnX(call);
  const bio = tidy(p_bio);
  need(bio.length <= MAX_LENGTHS.bio && (!bio || !faultIn(bio)), 'bad_bio');
  await call.all`insert into profiles values (${me.id}, ${bio}, ${CARD_COLOURS[0]}, '')
    on conflict (player) do update set bio = excluded.bio`;
  return true;
});
