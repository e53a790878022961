import { FIREWORKS_HOURS, type LookMe } from '../../../../records/players/name-styles.ts';
import type { XWorldsRecord } from '../../../../records/worlds/far-maps/korl-goods.ts';
import { worldNow } from '../../../map/worlds.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { dur } from '../../../shared/format.ts';
import { lightFx } from '../presence/light-fireworks.ts';
import { readShop } from './goods.ts';
import { dollarsOf, priceOf, xBuy } from './item-row.ts';

export function showFun(body: HTMLElement, { cat }: XWorldsRecord, look: LookMe | null | undefined) {
  const show = v3Box(body, '🎆 Fireworks show');
  const text = 'Light fireworks over the map you are on. Everyone there sees the show with your name.';
  show.append(el('p', null, `${text} Once every ${FIREWORKS_HOURS} hours.`));
  const item = cat.find(({ code }) => code === 'fireworks');
  if (look?.own.includes('fireworks')) {
    const wait = look.fx_next ? (Date.parse(look.fx_next) - cityNow()) / 1000 : 0;
    const label = wait > 0 ? `⏳ Ready in ${dur(wait)}` : `🎆 Light them over ${worldNow()?.name}`;
    v3Btn(show, label, light).disabled = wait > 0;
  } else if (item)
    v3Btn(show, priceOf(item), (button) => xBuy(item, button), 'ghost').append(dollarsOf(item));
  const emotes = v3Box(body, '👋 Emotes: free for everyone');
  const hint = 'Tap 😀 on the map and send 👋 🎉 🔥 🚀 to everyone on the same map.';
  const line = el('p', null, `${hint} Or say something: it floats over the map for all players there.`);
  line.dataset.noicon = '';
  emotes.append(line);
}

async function light(button: HTMLButtonElement) {
  await lightFx(button);
  await readShop();
}
