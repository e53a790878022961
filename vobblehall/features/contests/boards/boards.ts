import { get } from '../../../core/backend.ts';
import { plink } from '../../../core/identity/profile.ts';
import { board } from '../../../core/page/page-calls.ts';
import { handle } from '../../../core/player.ts';
import { $, el } from '../../../shared/elements.ts';
import { fmtDay, pts, TZ } from '../../../shared/format.ts';
import { requestOrder } from '../../../shared/request-order.ts';

interface Row {
  handle: string;
  points: number;
  weeks?: number;
  desk_points?: number | null;
}

interface BoardContent {
  subtitle: string;
  rows: Row[];
}

type Mode = 'week' | 'season' | 'all';

/** The selected board, until the page is closed. */
let bmode: Mode = 'week';
const newRequest = requestOrder();

const TOP_TEN = 'order=points.desc&limit=10';
const TOP_TEN_BY_PLACE = 'order=place&limit=10';

const boards: Record<Mode, () => Promise<BoardContent>> = {
  async week() {
    const newest = 'select=id,week_start&status=eq.settled&order=week_start.desc&limit=1';
    const [round] = await get<{ id: number; week_start: string }[]>(`vobble_rounds?${newest}`);
    if (!round) return { subtitle: 'No finished week yet', rows: [] };
    const columns = 'select=handle,points,picks,correct,desk_points';
    const rows = await get<Row[]>(`vobble_week_board?round_id=eq.${round.id}&${columns}&${TOP_TEN_BY_PLACE}`);
    return { subtitle: `Week of ${fmtDay(round.week_start)}`, rows };
  },
  async season() {
    const now = new Date();
    const month = new Intl.DateTimeFormat('sv-SE', { timeZone: TZ }).format(now).slice(0, 7);
    const name = new Intl.DateTimeFormat('en-GB', { timeZone: TZ, month: 'long', year: 'numeric' }).format(
      now,
    );
    const columns = 'select=handle,points,picks,correct,weeks';
    const rows = await get<Row[]>(`vobble_season_board?season=eq.${month}-01&${columns}&${TOP_TEN}`);
    return { subtitle: `Season ${name}`, rows };
  },
  async all() {
    const rows = await get<Row[]>(
      `vobble_alltime_board?select=handle,points,picks,correct,weeks,wins&weeks=gt.0&${TOP_TEN}`,
    );
    return { subtitle: 'All weeks together, kept forever', rows };
  },
};

export function install() {
  board.after('boards', show);
  const buttons = $('btabs')?.querySelectorAll<HTMLButtonElement>('button') ?? [];
  for (const button of buttons) {
    button.onclick = () => {
      bmode = button.value as Mode;
      for (const each of buttons) each.classList.toggle('on', each === button);
      show();
    };
  }
}

async function show() {
  const list = $('blist');
  if (!list) return;
  const { isLatest } = newRequest();
  const board = await boards[bmode]().catch(() => null);
  if (!isLatest()) return;
  if (board) $('bsub')?.replaceChildren(board.subtitle);
  const rows = board?.rows.map(rowOf) ?? [];
  const empty = board
    ? "No scores yet. The top 3 empires are crowned after Friday's close."
    : "The leaderboard can't be reached right now.";
  list.replaceChildren(...(rows.length ? rows : [el('li', 'cnone', empty)]));
}

function rowOf({ handle: name, points, weeks, desk_points }: Row, index: number) {
  const row = el('li', name.toLowerCase() === handle()?.toLowerCase() ? 'me' : null);
  const player = el('b');
  player.append(plink(name));
  const played = weeks === undefined ? '' : `${weeks} wk${weeks > 1 ? 's' : ''}`;
  const desk = desk_points == null ? played : `desk ${desk_points >= 0 ? '+' : ''}${desk_points}`;
  row.append(el('i', null, index + 1), el('small', null, desk), player, el('em', null, pts(points)));
  return row;
}
