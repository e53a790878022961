/** Visiting homes, and furnishing one's own. */
import { homeN, type InteriorView, isFloor, WALLS } from '../../../records/furnishing/home.ts';
import { isValidLayout } from '../../../records/furnishing/layout.ts';
import { furnitureRows } from '../../city/furnishing/catalogue.ts';
import { FURNITURE } from '../../city/furnishing/furniture.ts';
import { readLayout } from '../../city/furnishing/layout-input.ts';
import { neighboursRoom } from '../../city/furnishing/neighbours.ts';
import { emptyRoom, homeAt, piecesIn, savedRoom } from '../../city/furnishing/rooms.ts';
import { artIn, needOwnArt, showArt } from '../../city/furnishing/shown-art.ts';
import { type Call, int, json, need, type Player, proc, reads, text } from '../../define.ts';

const EMPTY_ROOM = { wall: WALLS[0], floor: 'wood', saved: 0 } as const;

export const empire_interior_view = reads(
  { p_x: int, p_y: int },
  async (call, { p_x: x, p_y: y }): Promise<InteriorView | null> => {
    const home = await homeAt(call, { x, y });
    if (!home) return null;
    const { item, building } = home;
    type Owner = Pick<Player, 'handle'> & { isNeighbour: boolean };
    const owner = await call.one<Owner>`select handle, is_neighbour as "isNeighbour"
      from players where id = ${home.owner}`;
    if (!owner) return null;
    const view = { home: building, item, owner: owner.handle, objs: [], sells: !owner.isNeighbour };
    if (owner.isNeighbour) return { ...view, mine: false, saved: 0, ...(await neighboursRoom(call, home)) };
    const isMine = (await call.signedInPlayer())?.id === home.owner;
    const room = (await savedRoom(call, building)) ?? EMPTY_ROOM;
    const art = await artIn(call, building, isMine);
    return { ...view, mine: isMine, ...room, items: await piecesIn(call, building), ...art };
  },
);

/** Saves a room. Furniture that is no longer in it goes back into storage. */
export const empire_interior_save = proc(
  { p_x: int, p_y: int, p_layout: json, p_wall: text, p_floor: text },
  async (call, { p_x: x, p_y: y, p_layout, p_wall: wall, p_floor: floor }) => {
    const me = await call.me();
    const home = await homeAt(call, { x, y });
    need(home, 'not_home');
    need(home.owner === me.id, 'not_yours');
    need(isFloor(floor), 'bad_floor');
    need(
      WALLS.some((colour) => colour === wall),
      'bad_layout',
    );
    const { items, art, objs, saved, home: expectedHome } = readLayout(p_layout);
    // Another home may have been moved to this plot.
    need(expectedHome === undefined || expectedHome === home.building, 'room_changed');
    const before = (await savedRoom(call, home.building))?.saved ?? 0;
    need(saved === undefined || saved === before, 'room_changed');

    const codes = await ownPieces(
      call,
      me,
      home.building,
      items.map(({ id }) => id),
    );
    const placed = items.map((item) => ({ ...item, code: codes.get(item.id) ?? '' }));
    need(isValidLayout({ N: homeN(home.item), items: placed, art, objs }, furnitureRows), 'bad_layout');
    await needOwnArt(call, me, home.building, { art, objs });

    await emptyRoom(call, home.building);
    await call.all`update furniture set home = ${home.building}, gx = placed.gx, gy = placed.gy, turn = placed.r
      from json_to_recordset(${JSON.stringify(items)}) as placed (id bigint, gx int, gy int, r int)
      where furniture.id = placed.id`;
    await showArt(call, home.building, { art, objs });
    await call.all`insert into home_rooms values (${home.building}, ${wall}, ${floor}, ${before + 1})
      on conflict (building) do update set wall = excluded.wall, floor = excluded.floor, saved = excluded.saved`;
    return { saved: before + 1 };
  },
);

/** The codes of these pieces of furniture. Refuses pieces that the player can't place in this home. */
async function ownPieces(call: Call, { id: owner }: Player, building: number, ids: number[]) {
  const pieces = await call.all<{ id: number; code: string; home: number | null }>`select id, code, home
    from furniture where owner = ${owner} and id = any(${ids})`;
  const sold =
    await call.one`select from things_in_shops() where kind = ${FURNITURE} and thing = any(${ids})`;
  const areAvailable = pieces.every(({ home }) => home === null || home === building);
  // A piece was sold, moved to another home or put into an agent's shop since the page read the room.
  need(pieces.length === ids.length && areAvailable && !sold, 'room_changed');
  return new Map(pieces.map(({ id, code }) => [id, code]));
}
