/*
 * Offers the user's own works, to put in a room or to hang on a wall. The exported functions
 * describe each choice as a `Wish`; `workChoice` loads the works and keeps those that fit, and
 * `showWorks` makes a button for each. What is chosen is kept in the shared editor, and the
 * buttons take their pressed state from there.
 */
import { showFailure } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { addWorks } from '../../drawing/works.ts';
import type { Editor } from '../editor.ts';
import { type OwnWork, worksForHouses } from '../own-works.ts';
import { showChosen } from './pieces.ts';

interface Wish {
  title: string;
  /** Shown if there are no works. */
  hint: string;
  fits(work: OwnWork): boolean;
  isChosen(work: OwnWork): boolean;
  choose(work: OwnWork): void;
}

function workChoice(wish: Wish) {
  const box = el('div', 'hbworks');
  // Also handed to `showFailure`, so it may run again and starts by replacing what the box holds.
  const fill = async () => {
    box.replaceChildren(el('b', null, wish.title));
    // `null` stands for a failed load. An empty list is a success and leads to the hint instead.
    const works = await worksForHouses().catch(() => null);
    if (works) showWorks(box, works.filter(wish.fits), wish);
    else showFailure(box, 'Your art could not be loaded. Nothing is lost.', fill);
  };
  void fill();
  return box;
}

function showWorks(box: HTMLElement, works: OwnWork[], { title, hint, isChosen, choose }: Wish) {
  if (!works.length) return void box.append(el('p', null, hint));
  addWorks(Object.fromEntries(works.map(({ id, picture }) => [id, picture])));
  const row = el('div', 'hbpieces');
  row.role = 'group';
  row.ariaLabel = title;
  const buttons = works.map((work) => {
    const button = el('button');
    button.type = 'button';
    const picture = el('img');
    Object.assign(picture, { src: work.picture, alt: '' });
    const name = el('b', null, work.name);
    // Keeps page translation from changing the name of a work.
    name.translate = false;
    button.append(picture, name, el('small', null, 'Yours'));
    button.onclick = () => {
      choose(work);
      mark();
    };
    return button;
  });
  const mark = () => {
    // Marks all buttons, as a new choice also takes the mark from the old one. `buttons` and
    // `works` have the same order, so one index fits both.
    for (const [index, button] of buttons.entries())
      button.ariaPressed = String(isChosen(works[index] as OwnWork));
  };
  mark();
  row.append(...buttons);
  box.append(row);
  // `closest` finds nothing while the box is outside a panel; `showChosen` is then skipped.
  const panel = box.closest<HTMLElement>('.hbpanel');
  if (panel && works.some(isChosen)) showChosen(panel, row);
}

export function worksInRooms(editor: Editor) {
  const list = (code: 'obj' | 'art', title: string, hint: string) =>
    workChoice({
      title,
      hint,
      fits: ({ isThing }) => isThing === (code === 'obj'),
      // The id alone is not enough: `worksOnWalls` writes to the same `work` field.
      isChosen: ({ id }) => editor.ipick === code && editor.work === id,
      choose: ({ id }) => Object.assign(editor, { ipick: code, work: id }),
    });
  return [
    list(
      'obj',
      '🧊 Your 3D objects (onchain)',
      'Make one in the 3D Render Studio in the Builder Centre, or buy one in the market.',
    ),
    list('art', 'Your art (onchain)', 'Make or buy art in the Builder Centre to hang it here.'),
  ];
}

export function worksOnWalls(editor: Editor) {
  return workChoice({
    title: '🖼️ Hang your art on a wall (onchain art you own)',
    hint: 'Draw or buy art in the Builder Centre and put it onchain to hang it here.',
    fits: ({ isThing }) => !isThing,
    isChosen: ({ id }) => editor.opening === 'artw' && editor.work === id,
    choose: ({ id }) => Object.assign(editor, { opening: 'artw', work: id }),
  });
}
