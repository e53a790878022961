import '../../../../page/look/leisure/arcade.css';
import type { Face } from '../../../../records/leisure/arcade.ts';
import { el } from '../../../shared/elements.ts';

const gold = 'stroke="#7a4a08" stroke-width="2.5" stroke-linejoin="round"';

/** The symbols on the reels, in a 64 × 64 view box. */
const DRAWINGS: Record<Face, string> = {
  bull: `<path d="M6 12c2 12 9 15 17 15h18c8 0 15-3 17-15 4 14-2 23-13 25l-5 15c-2 6-14 6-16 0l-5-15C8 35 2 26 6 12z" fill="#fff4e3" stroke="#7c1f24" stroke-width="2.5" stroke-linejoin="round"/><path d="M19 27h26l-4 24c-2 8-16 8-18 0z" fill="#d5363a" stroke="#7c1f24" stroke-width="2.5"/><circle cx="26" cy="36" r="2.6" fill="#2a0d10"/><circle cx="38" cy="36" r="2.6" fill="#2a0d10"/><ellipse cx="32" cy="50" rx="8" ry="5.5" fill="#ff9d8c"/><circle cx="29" cy="50" r="1.5" fill="#7c1f24"/><circle cx="35" cy="50" r="1.5" fill="#7c1f24"/>`,
  korl: `<circle cx="32" cy="32" r="27" fill="#f9c850" ${gold}/><circle cx="32" cy="32" r="20.5" fill="#d5363a"/><path d="M25 20v24M40 20 27 32l13 12" fill="none" stroke="#fff4e3" stroke-width="6" stroke-linecap="round" stroke-linejoin="round"/>`,
  seven: `<path d="M12 10h40v10C40 32 36 42 35 55H20c1-14 7-24 16-32H21v5h-9z" fill="#e8383c" stroke="#ffe08a" stroke-width="4" stroke-linejoin="round"/><path d="M12 10h40v10C40 32 36 42 35 55H20c1-14 7-24 16-32H21v5h-9z" fill="none" stroke="#7c1f24" stroke-width="1.5"/>`,
  gem: `<path d="M17 12h30l11 14-26 28L6 26z" fill="#4cc3f5" stroke="#125a8c" stroke-width="2.5" stroke-linejoin="round"/><path d="M17 12 24 26 32 12 40 26 47 12M6 26h52M24 26l8 28 8-28" fill="none" stroke="#dff6ff" stroke-width="2" stroke-linejoin="round"/>`,
  bell: `<path d="M32 8c12 0 17 10 17 21 0 9 3 12 7 17H8c4-5 7-8 7-17C15 18 20 8 32 8z" fill="#f9c850" ${gold}/><path d="M24 17c-3 3-4 8-4 14" fill="none" stroke="#fff1b8" stroke-width="4" stroke-linecap="round"/><circle cx="32" cy="51" r="6" fill="#c9861a" ${gold}/>`,
  lemon: `<path d="M8 38C6 22 22 10 38 13c5 1 7-3 12-3 4 1 5 5 3 9-1 3 2 5 2 10 0 16-15 25-29 23-6-1-7 3-11 2s-4-5-3-8c1-2-4-4-4-8z" fill="#ffe14d" stroke="#a87b06" stroke-width="2.5" stroke-linejoin="round"/><path d="M18 34c1-8 7-13 15-14" fill="none" stroke="#fffbd0" stroke-width="4" stroke-linecap="round"/>`,
};

export function faceOf(face: Face) {
  const picture = el('span', 'cface');
  picture.innerHTML = `<svg viewBox="0 0 64 64">${DRAWINGS[face]}</svg>`;
  return picture;
}
