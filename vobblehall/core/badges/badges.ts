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

/** Shares the pictures with the other scripts, and shows medals for the first three of each list with the class `blist`. */
export function install() {
  window.KORLB = KORLB;
  const style = document.createElement('style');
  style.textContent = [1, 2, 3].map(rankingMedal).join('');
  document.head.append(style);
  document.dispatchEvent(new Event('korl-badges'));
}

/** Replaces the number with which a row begins. Screen readers still read it. */
function rankingMedal(place: number) {
  const picture = `url("${KORLB.url(medal(place, 40))}") center / contain no-repeat`;
  return `.blist > :nth-child(${place}):not(.cnone) > i:first-child { width: 20px; height: 24px; margin: auto; background: ${picture}; font-size: 0 }`;
}
