import { GATES } from '../../../records/clans/own-clan.ts';
import { townChanged } from '../../map/sync/town-news.ts';
import { V3 } from '../../map/town.ts';
import { explained } from '../../panel/explained.ts';
import { v3Box, v3Btn } from '../../panel/kit.ts';
import { refreshScreen } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { clanScreen } from './clan.ts';
import { showBlock } from './show-block.ts';
import { WAR_RULES } from './war-blocks.ts';

/** The clan screen's box about the battle for the blocks around Downtown. */
export function v3War(body: HTMLElement) {
  const box = v3Box(body, '⚔️ The battle for Downtown');
  const time = 'A building counts by how long it has stood there this week.';
  explained(box, 'war for Downtown', WAR_RULES, time);
  for (const [block, name] of GATES) {
    const row = el('div', 'cwar');
    row.append(el('b', null, name), el('small', null, standingOf(block)));
    v3Btn(row, 'Show', () => showBlock(block), 'ghost');
    box.append(row);
  }
}

export function install() {
  townChanged.after('war for Downtown', () => refreshScreen('clan'));
  clanScreen.after('war for Downtown', v3War);
}

function standingOf(block: number) {
  const tag = V3.ctl.find((row) => row.block === block)?.tag;
  const [first, second] = V3.war
    .filter((row) => row.block === block)
    .sort((one, other) => other.influence - one.influence);
  const parts = [tag ? `Held by ${tag}` : 'Unclaimed'];
  if (first) parts.push(`leading: ${first.tag} (${pts(first.influence)})`);
  if (second) parts.push(`${second.tag} ${pts(second.influence)}`);
  return parts.join(' · ');
}
