import { rpc } from '../../../core/backend.ts';
import { newsCame } from '../../../core/news/news.ts';
import { verified } from '../../../core/player.ts';
import { worldArrived } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { mapChannel } from '../social/map-channel.ts';
import { air } from './air.ts';
import { emoteShow } from './emote.ts';
import { emoteButton } from './emote-button.ts';
import { fxShow, mapFeed } from './feed.ts';

/** Players on the same map see each other wave, talk and light fireworks, and others see on which map they are. */
export function install() {
  globalThis.__mapEmote = emoteShow;
  globalThis.zezoFireworks = fxShow;
  emoteButton();
  setTimeout(mapFeed, 1500);
  setInterval(mapFeed, 7000);
  newsCame.after('talk on the map', (names) => names.has(`talk:${mapChannel()}`) && mapFeed());
  setTimeout(presencePing, 3000);
  setInterval(presencePing, 60_000);
  // Whoever only looks in is gone again by the next minute.
  document.addEventListener('visibilitychange', presencePing);
  worldArrived.after('talk on the map', () => {
    air().replaceChildren();
    setTimeout(() => {
      void presencePing();
      void mapFeed();
    }, 800);
  });
}

/** Tells where the player is, who counts as online for two minutes then. */
async function presencePing() {
  if (!verified() || document.hidden) return;
  await rpc('empire_ping', { p_world: ZEZO.world }).catch(() => {});
}
