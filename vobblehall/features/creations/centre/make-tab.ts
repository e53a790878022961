import type { CreationQuota } from '../../../../records/creations/creation.ts';
import { whenIdle } from '../../../core/idle.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import type { Maker } from '../kit/maker.ts';
import { MAKERS } from '../makers/makers.ts';
import { CR, CRW } from '../state.ts';
import { startWork } from './opening.ts';
import { showTerms } from './steps.ts';

const WALLS =
  'What you make here hangs at Korl Lakes. Pictures for homes in the city are drawn in the NFT Studio.';

export function makeTab(body: HTMLElement) {
  if (CR.mine?.contract && CR.quota?.render_max) body.append(el('p', 'wkhint', quotaText(CR.quota)));
  if (V3P.contest) addLink(body, '🏆 This week’s build contest', 'contest');
  const tiles = el('div', 'wkmakers');
  const makers = MAKERS.filter(({ place }) => place !== undefined);
  for (const maker of makers.sort((one, other) => Number(one.place) - Number(other.place))) {
    const { title, line, file } = maker;
    const tile = el('button', 'cq');
    tile.type = 'button';
    tile.append(sampleOf(maker), el('b', null, title), el('small', null, line));
    tile.onclick = () => void startWork(maker);
    tiles.append(tile);
    whenIdle(() => file.load());
  }
  body.append(tiles);
  if (V3P.nft) {
    body.append(el('p', 'wkhint', WALLS));
    addLink(body, '🖼️ NFT Studio', 'nft');
  }
  if (CR.mine?.contract) return showTerms(body);
  const hint = 'Making and saving is free. What you save waits in My creations, where only you see it.';
  body.append(el('p', 'wkhint', hint));
}

function quotaText({ render, render_max, house, house_max }: CreationQuota) {
  const renders = `${render} / ${render_max} renders`;
  const houses = `${house} / ${house_max} house designs`;
  return `Make and save as much as you like. Onchain this week: ${renders} · ${houses}.`;
}

function sampleOf({ sample, icon }: Maker) {
  if (!sample) return el('span', 'qi', icon);
  return Object.assign(el('img'), { src: `/vobblehall/makers/${sample}.webp`, alt: '' });
}

function addLink(body: HTMLElement, name: string, screen: string) {
  const leave = () => {
    CRW.close?.();
    showScreen(screen);
  };
  v3Btn(body, name, leave, 'ghost');
}
