import type { BoardRow } from '../../../records/city.ts';
import { myKey } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { titleOf, v3Box } from '../../panel/kit.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { podium, type Step } from './podium.ts';
import { FIRST, SECOND, THIRD, type Title, WOLF, wolfOf } from './titles.ts';

export interface TitleHolder extends Title {
  rank: number;
  handle: string;
  value: number;
}

declare module '../../map/state.ts' {
  interface City {
    wolf?: Map<string, TitleHolder>;
    wolfTop?: BoardRow[];
  }
}

export function screen(body: HTMLElement) {
  const holders = [...(ZEZO.wolf?.values() ?? [])];
  const box = v3Box(body);
  titleOf(
    box,
    '🏆 The most powerful players in Korl Zezo',
    'Titles go to the three biggest empires by total value: land, buildings and homes. Grow yours and take a title.',
  );
  const step = ({ icon, title }: Title, place: number): Step => {
    const holder = holders[place];
    const text = holder ? `${pts(holder.value)} ¢` : 'Still free: could be you';
    return { mark: `${icon} ${title}`, handle: holder?.handle, text, under: `#${place + 1}` };
  };
  box.append(podium([step(FIRST, 0), step(SECOND, 1), step(THIRD, 2)]));
  if (ZEZO.me) box.append(el('p', null, titleHint(holders, ZEZO.me.value ?? 0)));
}

function titleHint(holders: TitleHolder[], value: number) {
  const own = wolfOf(myKey());
  if (own) return `You hold the title ${own.icon} ${own.title}. Keep growing: others are coming for it.`;
  const last = holders[WOLF.length - 1];
  if (!last) return 'A title is still free. Grow your empire to claim it.';
  const missing = pts(Math.max(0, last.value - value) + 1);
  return `You need about ${missing} ¢ more empire value to take the ${last.title} title.`;
}
