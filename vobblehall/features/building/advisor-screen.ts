import type { MeRecord } from '../../../records/city.ts';
import { homeRent, parkRent, SMOKE, serviceRent } from '../../../records/rent.ts';
import { HOMES_WITHIN } from '../../../records/surroundings.ts';
import { percent } from '../../../records/text.ts';
import { ZEZO } from '../../map/state.ts';
import { coins } from '../../panel/coins.ts';
import { v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { el } from '../../shared/elements.ts';
import { itemOf, v3Grp } from '../land/building-rules.ts';
import { openBuild } from '../land/new-land/first-land.ts';
import { advCalc, type Factor } from './advisor-rules.ts';

interface Rule {
  factor: Factor;
  icon: string;
  title: string;
  line: string;
  building: string;
  advice?: string;
}

const RULES: Rule[] = [
  {
    factor: 'police',
    icon: '👮',
    title: 'Safety',
    line: `Police station nearby: +${percent(serviceRent.police)} rent`,
    building: 'police',
  },
  {
    factor: 'fire',
    icon: '🚒',
    title: 'Fire safety',
    line: `Fire station nearby: +${percent(serviceRent.fire)} rent`,
    building: 'firestation',
  },
  {
    factor: 'hospital',
    icon: '🏥',
    title: 'Health',
    line: `Hospital nearby: +${percent(serviceRent.hospital)} rent`,
    building: 'hospital',
  },
  {
    factor: 'school',
    icon: '🎓',
    title: 'Education',
    line: `School nearby: +${percent(serviceRent.school)} rent`,
    building: 'school',
  },
  {
    factor: 'park',
    icon: '🌳',
    title: 'Parks',
    line: `Up to ${parkRent.most} parks nearby: +${percent(parkRent.each)} each`,
    building: 'park',
  },
  {
    factor: 'transit',
    icon: '🚇',
    title: 'Transport',
    line: `Metro nearby: +${percent(serviceRent.transit)} rent`,
    building: 'metro',
  },
  {
    factor: 'homes',
    icon: '🏠',
    title: 'Customers',
    line: `Homes within ${HOMES_WITHIN} plots: +${percent(homeRent.each)} each, max +${percent(homeRent.most * homeRent.each)}`,
    building: 'house',
    advice: 'Build homes near your shops: more customers means more rent.',
  },
  {
    factor: 'pollution',
    icon: '🏭',
    title: 'Clean air',
    line: `Factories nearby cost up to −${percent(SMOKE)} each`,
    building: 'park',
    advice: 'Keep factories away from your shops, or put a park next to them (halves the pollution).',
  },
];

export function screen(body: HTMLElement, { handle }: MeRecord) {
  v3Head(body, '🏙️ Zezo advisor', 'What your businesses need to earn more rent');
  const { n, F } = advCalc(handle);
  if (!n) {
    const box = v3Box(body);
    box.append(el('p', null, 'You have no businesses yet. Build a shop on your plots and come back.'));
    v3Btn(box, '🏗️ Build', () => openBuild('biz'));
    return;
  }
  const rows = RULES.map((rule) => ({
    rule,
    value: rule.factor === 'pollution' ? 1 - F.pollution : F[rule.factor],
  }));
  const score = Math.round((100 * rows.reduce((sum, { value }) => sum + value, 0)) / rows.length);
  const top = v3Box(body, null, 'rich cscore');
  const shops = `${n} ${n === 1 ? 'business' : 'businesses'}`;
  top.append(
    el('b', null, `${score}%`),
    el('p', null, `Zezo score for your ${shops}. Higher means more rent.`),
  );
  const list = v3Box(body, null, 'cfactors');
  for (const { rule, value } of rows) list.append(factorRow(rule, value));
  const missing = rows.filter(({ value }) => value < 0.75).slice(0, 3);
  if (missing.length) {
    const box = v3Box(body, '💡 Advice', 'cadvice');
    for (const { rule } of missing) {
      const line = el('div');
      line.append(el('p', null, adviceFor(rule)));
      v3Btn(line, 'Build', () => openBuild(v3Grp(itemOf(rule.building))), 'ghost');
      box.append(line);
    }
  }
  const note =
    'These are the same rules the game uses to count rent. Clan buildings next door, decorations and your district also help.';
  body.append(el('small', null, note));
}

function adviceFor({ advice, building, title, line }: Rule) {
  if (advice) return advice;
  const item = ZEZO.byCode[building];
  const price = item ? ` (${coins(item.cost)})` : '';
  return `Build a ${item?.name ?? title} close to your shops${price}. ${line}.`;
}

function factorRow({ icon, title, line }: Rule, value: number) {
  const row = el('div', 'cneed');
  const track = el('div', `cbar ${value >= 0.75 ? 'good' : value >= 0.4 ? '' : 'bad'}`);
  const full = el('i');
  const share = `${Math.round(100 * value)}%`;
  full.style.width = share;
  track.append(full);
  row.append(
    el('i', null, icon),
    el('span', null, title),
    el('b', null, share),
    track,
    el('small', null, line),
  );
  return row;
}
