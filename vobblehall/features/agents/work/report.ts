/** Home's report on what the player's agents did since the player last saw it. */

import type { AgentJobsMe } from '../../../../records/agents/work.ts';
import { cachedReader, clearOnPlayerChange, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { reloadCity } from '../../../map/sync/loading.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { ls, lss } from '../../../shared/device.ts';
import { el } from '../../../shared/elements.ts';
import { forgetShown, mayAppear } from '../../home-screen/late-content.ts';

/** The device stores until when each player has seen the report, in Unix seconds. */
const SEEN_KEY = 'korl-agents-seen';
const SECONDS_PER_DAY = 86_400;
/** Shorter absences don't count, in milliseconds. */
const MIN_ABSENCE_MS = 10 * 60_000;

export const REPORT = createAnswerCache<AgentJobsMe>();
const read = cachedReader(REPORT, ask, Number.POSITIVE_INFINITY);

let isSeen = false;
let leftAt = Number.POSITIVE_INFINITY;

export function install() {
  clearOnPlayerChange('report of the agents', REPORT);
  document.addEventListener('visibilitychange', () => (document.hidden ? markSeen() : startNewReport()));
}

export function showReport(part: HTMLElement) {
  if (REPORT.d) fill(part, REPORT.d);
  else if (!REPORT.busy)
    read().then(
      () => refreshScreen('emp'),
      () => {},
    );
}

async function ask() {
  // Updates `elsewhere_at`, the player's last visit on another device.
  await reloadCity();
  return rpc('agent_jobs_me', { p_since: lastSeenAt() });
}

function lastSeenAt() {
  const elsewhere = Date.parse(ZEZO.me?.elsewhere_at ?? '') / 1000 || 0;
  return Math.max(
    ls<Record<string, number>>(SEEN_KEY, {})[myKey()] ?? now() - SECONDS_PER_DAY,
    Math.floor(elsewhere),
  );
}

function now() {
  return Math.floor(cityNow() / 1000);
}

/** Marks the report as seen. What the player hasn't seen is part of the next one. */
function markSeen() {
  leftAt = Date.now();
  if (REPORT.d && (isSeen || !hasNews(REPORT.d))) lss(SEEN_KEY, { ...ls(SEEN_KEY, {}), [myKey()]: now() });
}

function startNewReport() {
  if (Date.now() - leftAt < MIN_ABSENCE_MS) return;
  Object.assign(REPORT, createAnswerCache());
  isSeen = false;
  forgetShown('report of the agents');
  refreshScreen('emp');
}

function hasNews({ report }: AgentJobsMe) {
  return Boolean(report.rent || report.payout || report.sold);
}

function fill(part: HTMLElement, answer: AgentJobsMe) {
  if (!hasNews(answer) || !mayAppear('report of the agents')) return;
  const { rent, payout, sold } = answer.report;
  const facts = [
    rent && `🧾 ${coins(rent)} rent collected`,
    payout && (payout > 0 ? `💸 ${coins(payout)} profit` : `📉 ${coins(-payout)} lost`),
    sold && `📦 ${sold} goods sold`,
  ];
  const card = el('section', 'cbox rich');
  card.append(el('h4', null, '🤖 While you were away'));
  for (const fact of facts) if (fact) card.append(el('p', null, fact));
  v3Btn(card, 'See your agents', () => showScreen('agentwork'), 'ghost');
  part.append(card);
  const watcher = new IntersectionObserver(([entry]) => {
    if (!entry?.isIntersecting) return;
    isSeen = true;
    watcher.disconnect();
  });
  watcher.observe(card);
}
