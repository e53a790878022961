/** Actions on the map that an agent proposes, each with its price and a button. */
import { type AdvisedMove, adviceRules } from '../../../../records/agents/hire.ts';
import type { PlotTile } from '../../../../records/city.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { repairPrice } from '../../land/building-rules.ts';
import { nextUpgrade } from '../../land/next-upgrade.ts';
import { showPlot } from '../../land/show-plot.ts';
import { jblock } from './advice.ts';
import { type AgentTask, changeTask, saved } from './tasks.ts';

type Move = Required<Omit<AdvisedMove, 'type'>> & { type: string };

function movesIn(text: string): Move[] {
  const listed = (jblock(text, 'actions') ?? []).slice(0, adviceRules.moves);
  const moves = listed.map(({ type, x, y, item, why }) => ({
    type: String(type),
    x: Number(x ?? Number.NaN),
    y: Number(y ?? Number.NaN),
    item: String(item ?? ''),
    why: String(why ?? '').slice(0, adviceRules.why),
  }));
  return moves.filter(({ type, x, y }) => x >= 0 && y >= 0 && kinds.has(type));
}

interface Kind {
  name(move: Move): string;
  /** The current price. Undefined if the move isn't possible. */
  cost(move: Move, tile: PlotTile): number | undefined;
  apply(move: Move, button: HTMLButtonElement, tile: PlotTile): Promise<unknown>;
  /** Also true if the player made the move elsewhere, such as on the plot's card. */
  isDone?(move: Move, tile: PlotTile): boolean;
}

const kinds = new Map<string, Kind>([
  [
    'build',
    {
      name: ({ item }) => `Build ${ZEZO.byCode[item]?.name ?? item}`,
      cost: ({ item }, tile) => (tile.item ? undefined : ZEZO.byCode[item]?.cost),
      apply: ({ x: p_x, y: p_y, item: p_item }, button) =>
        zezoAct('empire_build', { p_x, p_y, p_item }, 'Built', button),
      isDone: ({ item }, tile) => tile.item === item,
    },
  ],
  [
    'upgrade',
    {
      name: ({ x, y }) => `Upgrade ${nameAt(x, y)}`,
      cost: (_, tile) => nextUpgrade(tile)?.cost,
      apply: ({ x: p_x, y: p_y }, button, { upg }) =>
        zezoAct('empire_upgrade', { p_x, p_y, p_upg: (upg ?? 0) + 1 }, 'Upgrade started', button),
    },
  ],
  [
    'repair',
    {
      name: ({ x, y }) => `Repair ${nameAt(x, y)}`,
      cost: (_, tile) => (tile.item && tile.damaged_at ? repairPrice(tile) : undefined),
      apply: ({ x: p_x, y: p_y }, button) => zezoAct('empire_repair', { p_x, p_y }, 'Repaired', button),
      isDone: (_, tile) => Boolean(tile.item) && !tile.damaged_at,
    },
  ],
]);

function nameAt(x: number, y: number) {
  const item = tileAt(x, y)?.item ?? '';
  return ZEZO.byCode[item]?.name ?? 'the building';
}

/** Lists the proposed moves. Calls `followed` after each one that is made, with their number so far. */
export function showMoves(
  box: HTMLElement,
  text: string,
  { ref }: AgentTask,
  followed: (count: number) => void,
) {
  const moves = movesIn(text);
  if (!moves.length) return;
  box.append(el('p', null, 'Moves the agent set up for you. Check each one, then apply it:'));
  for (const [index, move] of moves.entries()) {
    const row = el('div', 'agrow');
    box.append(row);
    const done = () => {
      const done = [...doneMoves(ref), index];
      changeTask(ref, { made: done });
      followed(done.length);
      fill();
      // `kind.apply` has rebuilt the panel, but before this move was saved.
      refreshScreen('agenthq');
    };
    const fill = () => fillRow(row, move, doneMoves(ref).includes(index), done);
    fill();
  }
}

function doneMoves(ref: string) {
  return saved().find((task) => task.ref === ref)?.made ?? [];
}

function fillRow(row: HTMLElement, move: Move, isMade: boolean, done: () => void) {
  const kind = kinds.get(move.type);
  if (!kind) return;
  const { x, y, why } = move;
  const text = el('span');
  text.append(el('b', null, `${kind.name(move)} on ${x},${y}`), el('small', null, why));
  row.replaceChildren(text);
  const tile = tileAt(x, y);
  // A copy, so that the button buys the level whose price it shows, even if the shop is upgraded elsewhere meanwhile.
  const own = tile && v3Mine(tile) ? { ...tile } : null;
  if (isMade || (own && kind.isDone?.(move, own))) return void row.append(el('em', 'up', '✓ Done'));
  const cost = own ? kind.cost(move, own) : undefined;
  if (!own || cost === undefined) {
    const isFree = !tile && move.type === 'build';
    if (!isFree) text.append(el('small', 'dn', 'Not possible now'));
    const show = (button: HTMLButtonElement) => {
      button.closest('dialog')?.close();
      showPlot({ x, y });
    };
    v3Btn(row, isFree ? 'Buy the plot' : 'Show', show, 'ghost');
    return;
  }
  const apply = async (button: HTMLButtonElement) => {
    if (await kind.apply(move, button, own)) done();
  };
  v3Btn(row, cost ? coins(cost) : 'Free', apply, 'ghost aggo').ariaLabel =
    `${kind.name(move)} for ${coins(cost)}`;
}
