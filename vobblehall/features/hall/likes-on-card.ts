import { CITY_ACCOUNT } from '../../../records/city.ts';
import { cityLikes } from '../../../records/players/likes.ts';
import { verified } from '../../core/player.ts';
import { tileAt } from '../../map/plots/grid.ts';
import { v3Mine, v3Perks } from '../../map/plots/identity.ts';
import { tileCard } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { townRead } from '../../map/sync/town-news.ts';
import { V3 } from '../../map/town.ts';
import { disableFor } from '../../panel/disabled-button.ts';
import { v3Btn } from '../../panel/kit.ts';
import { $ } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { doStep } from '../guide/go-to-step.ts';
import { actionRow } from '../land/card-actions.ts';
import { v3Visit } from './visit.ts';

let likeCount = 0;

/** Adds likes to the cards of other players' plots, with buttons to like and to visit their city. */
export function install() {
  Object.assign(CERR, {
    liked: 'You already liked this city this week.',
    like_limit: `You can like ${cityLikes.aWeek} cities per week.`,
    self_like: "You can't like your own city.",
  });
  tileCard.after('likes', showLikes);
  townRead.after('likes on the card', () => {
    if (likesHere() !== likeCount) tileCard();
  });
}

/** The owner of the selected plot, if that is another player. */
function ownerHere() {
  const tile = ZEZO.sel && ZEZO.world <= 1 ? tileAt(ZEZO.sel.x, ZEZO.sel.y) : null;
  return tile?.handle && tile.handle !== CITY_ACCOUNT && !v3Mine(tile) ? tile.handle : undefined;
}

/** The weekly likes of the plot's owner. 0 if they aren't among the ten players with the most likes. */
function likesHere() {
  const owner = ownerHere();
  return V3.likes.find(({ handle }) => handle === owner)?.likes ?? 0;
}

function showLikes() {
  likeCount = likesHere();
  const card = $('ctile');
  const owner = ownerHere();
  if (!card || !owner) return;
  const row = actionRow(card, 'owner');
  const isLiked = Boolean(v3Perks().liked?.includes(owner));
  const text = `${isLiked ? '❤️ Liked' : '🤍 Like this city'}${likeCount ? ` · ${pts(likeCount)}` : ''}`;
  const message = `❤️ You liked ${owner}'s city`;
  const like = (button: HTMLButtonElement) =>
    doStep('likeCity', () => zezoAct('empire_like', { p_handle: owner }, message, button));
  const button = v3Btn(row, text, like, 'ghost');
  button.disabled = isLiked;
  disableFor(button, !verified() && 'sign_in');
  v3Btn(row, '👀 Visit', () => v3Visit(owner), 'ghost');
}
