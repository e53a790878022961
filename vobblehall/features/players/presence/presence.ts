import { rpc } from '../../../core/backend.ts';
import { viewsChanged } from '../../../core/news/news.ts';
import { verified } from '../../../core/player.ts';
import { worldArrived } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { mapChannel } from '../social/map-channel.ts';
import { emoteShow } from './emote.ts';
import { emoteButton } from './emote-button.ts';
import { emoteLayer } from './emote-layer.ts';
import { fxShow, mapFeed } from './feed.ts';

/** Shares emotes, messages and fireworks with players on the same map, and reports where the player is. */
export function install() {
  globalThis.__mapEmote = emoteShow;
  globalThis.zezoFireworks = fxShow;
  emoteButton();
  setTimeout(mapFeed, 1500);
  setInterval(mapFeed, 7000);
  viewsChanged.after('talk on the map', (names) => names.has(`talk:${mapChannel()}`) && mapFeed());
  setTimeout(presencePing, 3000);
  setInterval(presencePing, 60_000);
  // A short visit could fall between two pings.
  document.addEventListener('visibilitychange', presencePing);
  worldArrived.after('talk on the map', () => {
    emoteLayer().replaceChildren();
    setTimeout(() => {
      void presencePing();
      void mapFeed();
    }, 800);
  });
}

/** Reports the player as online, which the server remembers for two minutes. */
async function presencePing() {
  if (!verified() || document.hidden) return;
  await rpc('empire_ping', { p_world: ZEZO.world }).catch(() => {});
}
