/** The lists of the Zera Rizo: rewards, ways to earn, and the ranking. */
import { el } from '../../shared/elements.ts';
import { read } from '../corner/calls.ts';
import { REW, waysToEarn } from './ladder.ts';
import { S, who } from './player.ts';

interface Ranked {
  handle: string;
  xp: number;
  level: number;
  verified: boolean;
}

type Draw = (parts: HTMLElement[]) => void;

let ranking: Ranked[] | undefined;

/** Each list passes its rows to `draw`, and again once more data is loaded. */
export const lists = {
  rew(draw: Draw) {
    const next = REW.find(({ level }) => level > S.lv);
    draw(
      REW.map(({ level, sign, title, use }) => {
        const isOpen = S.lv >= level;
        const element = row(globalThis.KORLB?.reward(level, 36, !isOpen), sign, title, use);
        element.append(isOpen ? el('em', 'up', 'Unlocked') : el('em', null, `Lv ${level}`));
        element.classList.toggle('locked', !isOpen);
        element.classList.toggle('next', level === next?.level && Boolean(who()));
        return element;
      }),
    );
  },

  earn(draw: Draw) {
    const isByEmail = globalThis.korlAcct?.isEmail();
    const rows = waysToEarn().map(({ glyph, text, xp, isForX }) => {
      const note = isForX && isByEmail ? 'Only for people signed in with X' : undefined;
      const element = row(globalThis.KORLB?.icon(glyph, 26), '', text, note);
      element.append(el('em', null, xp));
      return element;
    });
    const note = 'XP is counted automatically from what you do on KORLAN. It can take a minute to show up.';
    draw([...rows, el('small', null, note)]);
  },

  async top(draw: Draw) {
    draw(ranking ? rankingRows(ranking) : [el('small', null, 'Loading…')]);
    try {
      ranking = await read<Ranked>('pass_board?select=handle,xp,level,verified&order=xp.desc&limit=15');
      draw(rankingRows(ranking));
    } catch {
      draw([el('small', null, "The ranking can't be loaded right now.")]);
    }
  },
};

export type ListName = keyof typeof lists;

function rankingRows(players: Ranked[]) {
  if (!players.length) return [el('small', null, 'Nobody has XP yet. Be the first!')];
  const me = who()?.toLowerCase();
  return players.map(({ handle, xp, level, verified }, index) => {
    const place = index + 1;
    const medal = place <= 3 ? globalThis.KORLB?.medal(place, 26) : undefined;
    const points = `${Number(xp).toLocaleString('en-US')} XP`;
    const element = row(medal, String(place), verified ? `${handle} ✓` : handle, points);
    element.append(emblem(level, 30));
    element.classList.toggle('next', handle.toLowerCase() === me);
    return element;
  });
}

/** A level's picture, or its number if there are no pictures. */
export function emblem(level: number, size: number) {
  const mark = el('em', null, `Lv ${level}`);
  mark.title = `Level ${level}`;
  if (globalThis.KORLB) mark.innerHTML = globalThis.KORLB.level(level, size);
  return mark;
}

function row(picture: string | undefined, sign: string, title: string, note?: string) {
  const element = el('div', 'bprow');
  const place = el('i', null, sign);
  if (picture) place.innerHTML = picture;
  const words = el('span');
  words.append(el('b', null, title));
  if (note) words.append(el('small', null, note));
  element.append(place, words);
  return element;
}
