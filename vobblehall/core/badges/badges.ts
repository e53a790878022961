import { B, R } from './catalogue.ts';
import { own } from './markup.ts';
import { icon, medal, svg } from './picture.ts';
import { levelTier } from './tiers.ts';

/** Badges, medals, level emblems and rewards as SVG markup. */
export const KORLB = {
  svg,
  medal,
  icon,
  levelTier,

  badge(code: string, size?: number, locked?: boolean) {
    return svg({ ...(own(B, code) ?? { shape: 'round', tier: 'silver', glyph: 'star' }), locked }, size);
  },

  reward(level: number, size?: number, locked?: boolean) {
    return svg({ ...(own(R, level) ?? { shape: 'round', tier: 'gold', glyph: 'star' }), locked }, size);
  },

  level(level: number, size?: number) {
    return svg({ shape: 'hex', tier: levelTier(level), text: level, glow: level >= 10 }, size);
  },

  url(markup: string) {
    return `data:image/svg+xml;charset=utf-8,${encodeURIComponent(markup)}`;
  },
};

export type Badges = typeof KORLB;

/** Shares the pictures with the other scripts, and adds medals to the top three of each ranking. */
export function install() {
  window.KORLB = KORLB;
  const style = document.createElement('style');
  style.textContent = [1, 2, 3].map(rankingMedal).join('');
  document.head.append(style);
  document.dispatchEvent(new Event('korl-badges'));
}

function rankingMedal(place: number) {
  return `.blist>:nth-child(${place}):not(.none)::before{content:"";display:inline-block;width:20px;height:24px;background:url("${KORLB.url(medal(place, 40))}") center/contain no-repeat}`;
}
