/*
 * Builds the whole section for creating things: a heading, an empty place for the tabs, and one
 * pane for each kind. The panes contain the forms and empty boxes with fixed ids, which the
 * loading code fills later. Those ids are the link between the two, so `fundLoad` finds `fundlist`
 * and `fundmine` only after `build` has run.
 */
import { LIMITS } from '../../../../records/trading/create.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { ipoOrder } from './companies.ts';
import { etfOrder } from './etfs.ts';
import { companyForm, openCompanyForm } from './forms/company-form.ts';
import { etfForm, openEtfForm } from './forms/etf-form.ts';
import { fundForm } from './forms/fund-form.ts';
import { noteForm } from './forms/note-form.ts';
import { questionForm } from './forms/question-form.ts';
import type { Pane } from './state.ts';

/**
 * The keys equal those given to `paneOf`, which stores them in `data-p`, so a tab and its pane can
 * be matched.
 */
export const panes = [
  ['etf', 'ETFs'],
  ['ipo', 'IPOs'],
  ['fund', 'Funds'],
  ['ana', 'Analysts'],
  ['q', 'Questions'],
] as const;

const ABOUT =
  'Build an ETF, take a company public, run a fund, rate stocks or ask the herd a question. Everything runs on your Dozi Dure points, nothing has real value.';

export function build() {
  const tabs = el('div');
  tabs.id = 'cxtabs';
  // Replaces the content but keeps the container, so the listeners that `watchTyping` adds to it
  // survive. Without the container, none of the forms are built.
  $('create')?.replaceChildren(
    el('h2', null, 'Create your own vobble'),
    el('p', 'blead', ABOUT),
    tabs,
    paneOf(
      'etf',
      etfBar(),
      etfForm(),
      columns([listOf('etflist')], [boxOf('etftrade'), panelOf('My ETF bags', 'etfbags')]),
    ),
    paneOf(
      'ipo',
      ipoBar(),
      companyForm(),
      columns([listOf('ipolist')], [boxOf('ipotrade'), panelOf('My IPO bags', 'ipobags')]),
    ),
    paneOf(
      'fund',
      columns(
        [listOf('fundlist')],
        [fundForm(), panelOf('I copy', 'fundmine', `max ${LIMITS.copied} funds`)],
      ),
    ),
    paneOf(
      'ana',
      columns([noteForm(), panelOf('Top analysts', 'anaboard')], [panelOf('Latest notes', 'anafeed')]),
    ),
    paneOf(
      'q',
      columns([questionForm(), panelOf('Answered', 'qdone')], [panelOf('Open questions', 'qopen')]),
    ),
  );
}

function etfBar() {
  return barOf('etf', etfOrder(), '+ Create an ETF', openEtfForm);
}

function ipoBar() {
  return barOf('ipo', ipoOrder(), '+ Launch an IPO', openCompanyForm);
}

/**
 * The kind gives the button its id: `etf` becomes `etfnew`.
 */
function barOf(kind: string, sort: HTMLElement, text: string, press: () => void) {
  const bar = el('div', 'cxbar');
  bar.append(sort);
  v3Btn(bar, text, press).id = `${kind}new`;
  return bar;
}

function paneOf(pane: Pane, ...parts: HTMLElement[]) {
  const box = el('div', 'cxpane');
  box.dataset.p = pane;
  // Each pane starts hidden, so one has to be shown before anything but the heading and text is
  // visible.
  box.hidden = true;
  box.append(...parts);
  return box;
}

/**
 * Each array becomes one column, with its parts from top to bottom.
 */
function columns(...sides: HTMLElement[][]) {
  const grid = el('div', 'cxgrid');
  for (const parts of sides) {
    const column = el('div');
    column.append(...parts);
    grid.append(column);
  }
  return grid;
}

function listOf(id: string) {
  const list = el('div', 'cxlist');
  list.id = id;
  // Placeholders for the time until the first load, which replaces them with cards or a failure
  // message.
  list.append(el('p', 'cwait'), el('p', 'cwait'), el('p', 'cwait'));
  return list;
}

function boxOf(id: string) {
  const box = el('section', 'cbox cxtrade');
  box.id = id;
  return box;
}

/**
 * The id is on the inner box, not on the panel, so the heading stays when the content is replaced,
 * as `showCopied` does with `fundmine`.
 */
function panelOf(title: string, id: string, about = '') {
  const panel = el('section', 'cbox cxpanel');
  const heading = el('h3', null, `${title} `);
  heading.append(el('small', null, about));
  const box = el('div');
  box.id = id;
  box.append(el('p', 'cwait'));
  panel.append(heading, box);
  return panel;
}
