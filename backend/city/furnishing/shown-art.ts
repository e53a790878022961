import type { InteriorView } from '../../../records/furnishing/home.ts';
import type { Layout } from '../../../records/furnishing/layout.ts';
import { type Call, need, type Player, type Reading } from '../../define.ts';
import { editionsOf, pictureAt } from './nft-studio/editions.ts';

type ShownArt = Pick<InteriorView, 'art' | 'objs'>;

/** Works that were hidden after reports are only visible to their owner. */
export async function artIn(call: Reading, building: number, isOwner: boolean): Promise<ShownArt> {
  type Row = ShownArt['art'][number] & ShownArt['objs'][number] & { wall: number | null };
  const rows =
    await call.all<Row>`select nft_editions.id as nft, work as art, name, serial, thumb, wall, pos, gx, gy
    from nft_editions join nft_works on nft_works.id = work
    where home = ${building} and (${isOwner} or hidden_at is null) order by nft_editions.id`;
  const editions = rows.map((row) => ({ ...row, thumb: pictureAt(row.thumb) }));
  return {
    art: editions.flatMap(({ nft, art, name, serial, thumb, wall, pos }) =>
      wall === null ? [] : { nft, art, name, serial, thumb, wall, pos },
    ),
    objs: editions.flatMap(({ nft, art, name, serial, thumb, wall, gx, gy }) =>
      wall === null ? { nft, art, name, serial, thumb, gx, gy } : [],
    ),
  };
}

export async function takeArtDown(call: Call, building: number) {
  await call.all`update nft_editions set home = null, wall = null, pos = null, gx = null, gy = null
    where home = ${building}`;
}

/** Paintings must hang on a wall, and other things stand on the floor. */
export async function needOwnArt(
  call: Reading,
  owner: Player,
  building: number,
  { art, objs }: Pick<Layout, 'art' | 'objs'>,
) {
  if (!art.length && !objs.length) return;
  const own = new Map((await editionsOf(call, owner)).map((edition) => [edition.id, edition]));
  for (const { nft } of [...art, ...objs]) {
    const edition = own.get(nft);
    const isFree = edition && edition.garden === null && [null, building].includes(edition.home);
    // The work was sold or shown elsewhere after the page had loaded the room.
    need(isFree, 'room_changed');
    const { use } = edition;
    const hangs = art.some((painting) => painting.nft === nft);
    need(hangs ? use === 'art' : use === 'furniture' || use === 'decor', 'bad_layout');
  }
}

export async function showArt(call: Call, building: number, { art, objs }: Pick<Layout, 'art' | 'objs'>) {
  await call.all`update nft_editions set home = ${building}, wall = shown.wall, pos = shown.pos, gx = shown.gx, gy = shown.gy
    from json_to_recordset(${JSON.stringify([...art, ...objs])})
      as shown (nft bigint, wall int, pos int, gx int, gy int)
    where nft_editions.id = shown.nft`;
}
