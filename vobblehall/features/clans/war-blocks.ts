import { BLOCK_RENT } from '../../../records/clans/own-clan.ts';
import { WAR } from '../../../records/plots.ts';
import { percent } from '../../../records/text.ts';
import type { BlockHolder, InfluenceRow } from '../../../records/town.ts';
import { get } from '../../core/backend.ts';
import { zezoT } from '../../core/language/language.ts';
import { toast } from '../../core/message.ts';
import { UPRIGHT } from '../../map/frame/layers.ts';
import { drawPlaceName } from '../../map/labels/district-names.ts';
import { TH } from '../../map/plots/grid.ts';
import { ZEZO } from '../../map/state.ts';
import { TOWN, V3 } from '../../map/town.ts';
import { GP } from '../../map/view/projection.ts';
import type { View } from '../../map/view/view.ts';
import { showScreen } from '../../panel/screens.ts';

declare module '../../map/town.ts' {
  interface Town {
    /** What clans have built around Downtown. */
    war: InfluenceRow[];
    ctl: BlockHolder[];
  }
}

export const WAR_RULES = `The 4 blocks around Downtown are a war zone: anyone can build there. Every Monday the clan with the most building value in a block takes control of it: +${percent(BLOCK_RENT)} rent for every member, per block.`;
const GOLD = '245,197,66';
/** The zoom from which names are shown. */
const NAMES = 0.85;

/** Outlines the blocks that clans fight for, and names the leaders. */
export function v3World(surface: CanvasRenderingContext2D, { zoom, seconds }: View) {
  for (const block of WAR) {
    if (ZEZO.dist[block]) continue;
    const x = 8 * (block % 9);
    const y = 8 * Math.floor(block / 9);
    outline(surface, x, y, zoom, seconds);
  }
}

function drawNames(surface: CanvasRenderingContext2D, { zoom }: View) {
  if (ZEZO.nolab || zoom < NAMES) return;
  for (const block of WAR) {
    if (ZEZO.dist[block]) continue;
    const [left, top] = GP(8 * (block % 9) + 3, 8 * Math.floor(block / 9) + 3);
    const style = { ink: `rgb(${GOLD})`, size: 11 };
    const open = () => toast(WAR_RULES, false, { text: 'Clan', press: () => showScreen('clan') });
    drawPlaceName(surface, zezoT(nameOf(block)), [left, top + 2.4 * TH], { ...style, open });
  }
}

export function install() {
  Object.assign(V3, { war: [], ctl: [] });
  TOWN.war = () => get('empire_war_live?select=*');
  TOWN.ctl = () => get('empire_war_control?select=*');
  UPRIGHT.v3World.after('war blocks', v3World);
  UPRIGHT.placeNames.after('war blocks', drawNames);
}

function outline(surface: CanvasRenderingContext2D, x: number, y: number, zoom: number, seconds: number) {
  // The middle of the surrounding streets.
  const [left, top, right, bottom] = [x - 0.5, y - 0.5, x + 6.5, y + 6.5];
  surface.save();
  surface.beginPath();
  surface.moveTo(...GP(left, top));
  surface.lineTo(...GP(right, top));
  surface.lineTo(...GP(right, bottom));
  surface.lineTo(...GP(left, bottom));
  surface.closePath();
  surface.strokeStyle = `rgba(${GOLD},${0.45 + 0.2 * Math.sin(2 * seconds)})`;
  surface.lineWidth = 2.4 / zoom;
  surface.setLineDash([10 / zoom, 7 / zoom]);
  surface.stroke();
  surface.restore();
}

function nameOf(block: number) {
  const holder = V3.ctl.find((row) => row.block === block && row.tag);
  if (holder) return `⚔ WAR ZONE · HELD BY ${holder.tag}`;
  const fighting = V3.war.filter((row) => row.block === block);
  const [first] = fighting.sort((one, other) => other.influence - one.influence);
  return first ? `⚔ WAR ZONE · ${first.tag} LEADS` : '⚔ WAR ZONE · OPEN';
}
