import { networkRules } from '../../../../records/agents/network.ts';
import type { AgentJobsMe } from '../../../../records/agents/work.ts';
import { MAX_RENT_DAYS } from '../../../../records/rent.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { ls, lss } from '../../../shared/device.ts';
import { el } from '../../../shared/elements.ts';
import { mayAppear } from '../../home-screen/late-content.ts';
import { paysRent } from '../../land/building-rules.ts';
import { openNetwork } from '../network/state.ts';
import { OWN_AGENTS } from './answers.ts';
import { REPORT } from './report.ts';
import { openWork } from './state.ts';

/** The device stores which players have dismissed the suggestion. */
const DISMISSED_KEY = 'korl-agents-later';

/** Suggests a rent collector to players who can use one, until they dismiss it. */
export function suggestCollector(part: HTMLElement) {
  const own = OWN_AGENTS.d ?? REPORT.d;
  if (!own || !needsCollector(own) || ls<string[]>(DISMISSED_KEY, []).includes(myKey())) return;
  if (!mayAppear('rent collector')) return;
  const card = el('section', 'cbox rich');
  const text = `Rent stops growing after ${MAX_RENT_DAYS} days. A rent collector agent collects it every few hours, also while you are away.`;
  card.append(el('h4', null, '🧾 Let an agent collect your rent'), el('p', null, text));
  const row = el('div', 'crow');
  const idle = own.agents.find(({ job }) => !job);
  if (idle) v3Btn(row, 'Give an agent this job', () => openWork('mine', idle.key));
  else v3Btn(row, 'Create an agent', () => openNetwork('mine'));
  const dismiss = () => {
    lss(DISMISSED_KEY, [...ls<string[]>(DISMISSED_KEY, []), myKey()]);
    card.remove();
  };
  v3Btn(row, 'Not now', dismiss, 'ghost');
  card.append(row);
  part.append(card);
}

/** Whether the player has shops but no collector, and an idle agent or room for another one. */
function needsCollector({ agents }: AgentJobsMe) {
  const isFull = agents.length >= networkRules.agents && agents.every(({ job }) => job);
  if (isFull || agents.some(({ job }) => job?.job === 'collector')) return false;
  return Object.values(ZEZO.map).some(paysRent);
}
