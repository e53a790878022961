import '../../../../page/look/trading/blitz.css';
import { isKeyFor } from '../../../core/page/keys.ts';
import { $, el } from '../../../shared/elements.ts';
import { bzPause as pauseCalled } from '../tab-calls.ts';
import { BZ, bzBegin, bzPause, bzPick, bzRender, bzShow, resume } from './game.ts';

const ABOUT = 'Will it end higher or lower? Make the call before the time runs out.';
const calls = new Map([
  ['ArrowUp', true],
  ['w', true],
  ['ArrowDown', false],
  ['s', false],
]);

export function install() {
  pauseCalled.after('chart game', bzPause);
  // Such as during a phone call, or when the screen turns off.
  window.addEventListener('blur', bzPause);
  document.addEventListener('visibilitychange', () => document.hidden && bzPause());
  window.addEventListener('resize', bzRender);
  window.addEventListener('keydown', press);
}

export function showPage() {
  if (!$('bz')) build();
  bzShow();
}

function build() {
  const grid = el('div', 'bzgrid');
  const box = el('div', 'cbox');
  box.id = 'bz';
  const side = el('aside');
  side.id = 'bzside';
  grid.append(box, side);
  $('blitz')?.prepend(el('h2', null, 'Duze ve Vodu Doraz'), el('p', 'blead', ABOUT));
  $('blitz')?.append(grid);
}

function press(event: KeyboardEvent) {
  const { key, target, repeat } = event;
  const focused = target instanceof Element ? target : document.body;
  if (repeat || !isKeyFor('blitz', event) || event.ctrlKey || event.metaKey || event.altKey) return;
  const up = calls.get(key.length === 1 ? key.toLowerCase() : key);
  if (BZ.state === 'play' && up !== undefined) {
    event.preventDefault();
    return bzPick(up);
  }
  // These keys press the focused element.
  const isTaken = focused.closest('button') || (key === 'Enter' && focused.closest('a'));
  if (isTaken || (key !== ' ' && key !== 'Enter')) return;
  if (BZ.state === 'play' && !BZ.isPaused) return;
  event.preventDefault();
  if (BZ.isPaused) resume();
  else bzBegin();
}
