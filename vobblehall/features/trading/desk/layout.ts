/*
 * Builds the desk's page as two columns of panels whose lists and boxes start out empty. They are
 * filled later through their ids: the trading floor, for example, looks up `dfeed` and `dboard`.
 * Those lookups skip missing elements, so an id changed only here would leave its panel waiting
 * without an error.
 */
import { POINTS_PER_PERCENT, START, TRADING } from '../../../../records/trading/desk.ts';
import { $, el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { chartPanel } from './own-chart.ts';
import { ticket } from './ticket/ticket.ts';

const ABOUT = `Trade with points, any time you want. You start with ${pts(START)} points and your portfolio is kept forever. Buy low, sell high: every percent a position moves after you buy is points won or lost. Your result each week also counts for the weekly race (+1% = +${POINTS_PER_PERCENT * TRADING.share} points, max ${TRADING.most}).`;

export function build() {
  const desk = el('div', 'dkgrid');
  const account = el('section', 'cbox');
  account.append(boxOf('dacct'), boxOf('dperf'));
  const positions = panelOf('Your positions', boxOf('pcount', 'span'), listOf('plist'));
  positions.append(el('h3', null, 'Open orders'), listOf('olist'));
  desk.append(
    column(account, chartPanel(), ticket(), positions),
    column(
      panelOf('Watchlist', 'tap the bell for a price alert', listOf('wlist'), boxOf('wladd')),
      panelOf('Trading floor', 'live', listOf('dfeed')),
      panelOf('Best traders', 'this week', listOf('dboard')),
    ),
  );
  // The section may already contain its explanation.
  $('desk')?.prepend(el('h2', null, 'Dozi Dure'), el('p', 'blead', ABOUT));
  // Goes last, so an explanation that is already in the section ends up between the introduction
  // and the panels.
  $('desk')?.append(desk);
}

function column(...panels: HTMLElement[]) {
  const part = el('div');
  part.append(...panels);
  return part;
}

/**
 * `about` can be text or an element, since `append` takes both. The positions panel passes an
 * empty box that can be filled later.
 */
function panelOf(title: string, about: string | HTMLElement, ...content: HTMLElement[]) {
  const panel = el('section', 'cbox');
  const heading = el('h3', null, `${title} `);
  const note = el('small');
  note.append(about);
  heading.append(note);
  panel.append(heading, ...content);
  return panel;
}

function listOf(id: string) {
  const list = el('ol');
  list.id = id;
  // Shown until the first content replaces it.
  list.append(el('li', 'cwait'));
  return list;
}

function boxOf(id: string, tag: 'div' | 'span' = 'div') {
  const box = el(tag);
  box.id = id;
  return box;
}
