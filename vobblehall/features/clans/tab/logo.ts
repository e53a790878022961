import { type ClanLogo, LOGO_PATH } from '../../../../records/clans/logo.ts';
import { KORLB } from '../../../core/badges/badges.ts';
import { SB } from '../../../shared/address.ts';
import { el } from '../../../shared/elements.ts';

const GLOWS = 10;
/** The smallest logo with a ribbon for the clan's tag. */
const RIBBON = 80;

/** Returns a clan's uploaded picture in a frame, or its emblem. `size` is in pixels. */
export function clLogo(logo: ClanLogo | null | undefined, size: number, tag = '', level = 1) {
  const { s = 'shield', t = 'ruby', g = 'bull', img } = logo ?? {};
  const glow = level >= GLOWS;
  const ribbon = tag.replace(/[^A-Z0-9]/g, '') && `$${tag}`;
  const holder = el('span', 'cllogo');
  holder.style.setProperty('--wide', `${size}px`);
  if (!img || !LOGO_PATH.test(img)) {
    holder.innerHTML = KORLB.svg({ shape: s, tier: t, glyph: g, ribbon, glow }, size);
    return holder;
  }
  holder.classList.add('clpic');
  holder.classList.toggle('glow', glow);
  holder.dataset.frame = t;
  const picture = el('img');
  Object.assign(picture, { src: clImg(img), alt: '', loading: 'lazy' });
  holder.append(picture);
  if (ribbon && size >= RIBBON) holder.append(el('b', null, ribbon));
  return holder;
}

export function clImg(path: string) {
  return `${SB}/storage/v1/object/public/clanlogos/${path}`;
}
