/** The view into a home. It covers the page until the player leaves. */
import '../../../page/look/indoors.css';
import '../../../page/look/furnishing/room.css';
import { type InteriorView, WALLS } from '../../../records/furnishing/home.ts';
import { rpc } from '../../core/backend.ts';
import { toast } from '../../core/message.ts';
import { refreshOnChange } from '../../core/news/news.ts';
import { handle, verified } from '../../core/player.ts';
import { coverPage } from '../../map/frame/frame-loop.ts';
import { tileAt } from '../../map/plots/grid.ts';
import { v3Mine } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { cErr } from '../../map/sync/action-errors.ts';
import { changesBetween } from '../../map/sync/changes.ts';
import { showFailure, v3Btn } from '../../panel/kit.ts';
import { guardDialog, leaveDialog } from '../../shared/dialog.ts';
import { el } from '../../shared/elements.ts';
import { roomPictures } from '../indoors/pictures.ts';
import { furnCat } from './catalogue.ts';
import { furnish } from './column/column.ts';
import { confirmLeaving, removeLostItems } from './column/saving.ts';
import { mergeSaved, mergeUpdate } from './merging.ts';
import { newRoom, type RoomState, thingsIn } from './room.ts';
import { ROOMACT } from './scene/actions.ts';
import { newResident, roomWalk } from './scene/resident.ts';
import { openScene, type Scene } from './scene/scene.ts';
import { restoreRoom, storeRoom } from './unsaved-room.ts';

const EMPTY_ROOM: Omit<InteriorView, 'item'> = {
  ...{ mine: false, home: 0, owner: '', items: [], art: [], objs: [] },
  ...{ wall: WALLS[0], floor: 'wood', sells: false, saved: 0 },
};

const RESTORED = 'This is what you made last time. It is not saved yet.';
const RESTORED_AND_MERGED =
  'This is what you made last time, with what you saved on another device since. Save it to keep both.';

export function openHome(x: number, y: number) {
  if (document.querySelector('.inhome')) return;
  void roomPictures('fu_bed_0', 'fu_desk_1');
  const dialog = el('dialog', 'indoors inhome');
  const head = el('header');
  const title = el('b');
  const turnButtons = el('div', 'crow');
  head.append(title);
  v3Btn(head, '✕', () => leaveDialog(dialog), 'ghost').ariaLabel = 'Close';
  const [stage, side] = [el('div', 'hstage'), el('aside')];
  // Focuses the room, so that no button is highlighted at the start.
  stage.tabIndex = -1;
  stage.autofocus = true;
  dialog.append(head, stage, turnButtons, side);
  side.hidden = true;
  let room: RoomState | undefined;
  let scene: Scene | undefined;
  const preventUnload = (event: Event) => {
    if (room && !storeRoom(room)) event.preventDefault();
  };
  window.addEventListener('beforeunload', preventUnload);
  const leftHome = () => {
    window.removeEventListener('beforeunload', preventUnload);
    scene?.close();
  };
  const close = coverPage(dialog, leftHome, () => openHome(x, y));
  guardDialog(dialog, () => !room || confirmLeaving(room));
  void read();

  async function leave() {
    const isOver = !room || (await confirmLeaving(room));
    if (isOver) close();
    return isOver;
  }

  async function read() {
    title.textContent = '🏠 Loading…';
    const tile = tileAt(x, y);
    const isMine = v3Mine(tile);
    // Shows the empty room at once, and its furniture when it is loaded.
    const bare = { ...EMPTY_ROOM, item: tile?.item ?? '' };
    showScene(newRoom({ x, y }, bare, new Map(), []));
    try {
      const [catalogue, view, ownFurniture] = await Promise.all([
        furnCat(),
        rpc('empire_interior_view', { p_x: x, p_y: y }),
        isMine ? rpc('empire_furn_mine') : [],
      ]);
      const store = view?.mine && !isMine ? await rpc('empire_furn_mine') : ownFurniture;
      if (!dialog.isConnected) return;
      if (!view) {
        title.textContent = '🏠 Empty plot';
        return;
      }
      const found = newRoom({ x, y }, view, catalogue, store);
      if (view.mine && restoreRoom(found)) {
        const isNewer = view.saved !== found.saved && (await mergeSaved(found, view));
        await removeLostItems(found).catch(() => {});
        if (!dialog.isConnected) return;
        if (found.dirty) toast(isNewer ? RESTORED_AND_MERGED : RESTORED);
      }
      room = found;
      show(room);
    } catch (error) {
      title.textContent = '🏠';
      scene?.close();
      stage.replaceChildren();
      showFailure(stage, cErr(error), read);
    }
  }

  /** Follows changes from elsewhere: the owner may use another device, and items may be sold. */
  function watch(room: RoomState, changed: () => void) {
    refreshOnChange(dialog, room.mine ? ['own_works', 'dealings'] : [], async () => {
      const view = await rpc('empire_interior_view', { p_x: room.x, p_y: room.y }).catch(() => null);
      // An update would drop the item that the owner holds. Its changes are merged when they save.
      if (view?.home !== room.home || room.hold) return;
      const [before, store] = [thingsIn(room), JSON.stringify(room.store)];
      await mergeUpdate(room, view);
      if (room.mine) await removeLostItems(room).catch(() => {});
      if (!changesBetween(before, thingsIn(room)).length && JSON.stringify(room.store) === store) return;
      scene?.draw();
      changed();
    });
  }

  function showScene(room: RoomState, changed = () => {}) {
    scene?.close();
    stage.replaceChildren();
    scene = openScene(stage, room, changed);
    return scene;
  }

  function show(room: RoomState) {
    const { mine, owner, item, N } = room;
    const name = ZEZO.byCode[item]?.name ?? '';
    const size = [name, `${N}×${N}`].filter(Boolean).join(' · ');
    title.replaceChildren(
      mine ? '🏠 Your home' : `🏠 ${owner}'s home`,
      el('i', null, ' · '),
      el('small', null, size),
    );
    dialog.ariaLabel = title.textContent;
    const scene = showScene(room, () => build());
    const player = ZEZO.me?.handle ?? handle();
    if (verified() && player) scene.me = newResident(player, room);
    const turn = (text: string, label: string, by: number) => {
      const button = v3Btn(turnButtons, text, () => turnBy(by), 'ghost');
      button.ariaLabel = label;
      button.title = label;
    };
    const turnBy = (by: number) => {
      scene.k = (scene.k + by) % 4;
      stage.animate({ opacity: [0.2, 1] }, 220);
      scene.draw();
    };
    turn('⟲', 'Turn left', 3);
    turn('⟳', 'Turn right', 1);
    side.hidden = false;
    dialog.classList.toggle('guest', !mine);
    watch(room, () => build());
    const build = furnish(side, room, {
      draw: scene.draw,
      actionOf: ({ code }) => ROOMACT[code]?.[0],
      use(piece) {
        if (scene.me && !roomWalk(room, scene.me, scene.me.to, piece)) toast('There is no way there.');
      },
      showWalls() {
        scene.k = 0;
      },
      leave,
    });
  }
}
