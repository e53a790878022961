import { METRICS, type Metric, type WeekReport } from '../../../../records/trading/trader.ts';
import { rpc } from '../../../core/backend.ts';
import { runWhileOpen } from '../../../core/page/tabs.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { ernCard, hasBeaten } from '../cards/report-card.ts';
import { addPanel } from './panel.ts';

/** Adds a report on the players' activity, in the style of a company's earnings. */
export function install() {
  const box = addPanel('Earnings report', 'this week', 'ernbox', 'Earnings');
  runWhileOpen('boards', 120, async () => {
    const report = await rpc('korl_week_stats').catch(() => null);
    if (report) show(box, report);
    else box.replaceChildren(el('p', 'cnone', "The report can't be loaded right now."));
  });
}

function show(box: HTMLElement, report: WeekReport) {
  const table = el('table', 'etable');
  const head = table.createTHead().insertRow();
  for (const title of ['', 'This week', 'Expected', '']) head.append(el('th', null, title));
  const body = table.createTBody();
  for (const [metric, name] of Object.entries(METRICS) as [Metric, string][]) {
    const row = body.insertRow();
    const beaten = hasBeaten(report, metric);
    row.append(
      el('td', null, name),
      el('td', null, pts(report[metric])),
      el('td', 'soft', pts(report[`${metric}_prev`])),
      el('td', beaten ? 'up' : 'dn', beaten ? 'BEAT' : 'MISS'),
    );
  }
  box.replaceChildren(table, el('small', null, '"Expected" is last week up to the same moment.'));
  v3Btn(box, 'Make the report card', () => ernCard(report), 'ghost');
}
