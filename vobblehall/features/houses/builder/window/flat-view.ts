import {
  type HouseDesign,
  SIDE,
  storeysOf,
  UPPER,
  type Wall,
} from '../../../../../records/houses/house-design.ts';
import { DAYENV, inLight } from '../../../../map/light/light.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { drawFire, isBarbecue } from '../../drawing/barbecue.ts';
import { at, STOREY } from '../../drawing/grid.ts';
import { cellsOfHouse, isHidden } from '../../drawing/hidden.ts';
import { lkHouse } from '../../drawing/house.ts';
import { isBackWall, lkInside } from '../../drawing/rooms.ts';
import { followGestures } from '../../gestures.ts';
import { levelOf } from '../editing/edit.ts';
import type { Editor } from '../editor.ts';
import type { BuilderView } from '../view.ts';
import { drawLot } from './lot.ts';
import { drawMarks } from './marks.ts';

/** The limits of the zoom, in screen pixels per world pixel. */
const MAX_ZOOM = 2.4;
const MIN_ZOOM = 0.4;
/** Pixels of the drawing that stay visible, however far it is moved. */
const MIN_VISIBLE = 90;
/** The fraction of its height by which each storey is moved down, to stay visible. */
const STOREY_SHIFT = 0.75;

/** Shows the house as on the map, lit as at noon. */
export function flatView(canvas: HTMLCanvasElement, redraw: () => void): BuilderView {
  const surface = canvas.getContext('2d') as Surface;
  let size = { width: 0, height: 0 };
  /** The position of the lot's back corner on the canvas. */
  let camera = { zoom: 1, x: 0, y: 0 };

  /** Shows the whole lot with the path around it. Players can zoom in for larger cells. */
  function showWhole() {
    const { width, height } = size;
    const zoom = Math.min(width / (SIDE * TW * 1.05), height / (SIDE * TH + 1.6 * STOREY));
    camera = { zoom, x: width / 2, y: (height - zoom * SIDE * TH) / 2 + 0.3 * STOREY * zoom };
  }

  function resize() {
    const { clientWidth: width, clientHeight: height } = canvas;
    if (!width || (width === size.width && height === size.height)) return;
    const before = size;
    size = { width, height };
    const ratio = Math.min(2, devicePixelRatio);
    Object.assign(canvas, { width: width * ratio, height: height * ratio });
    if (width !== before.width) showWhole();
    // The elements around the canvas have changed. The drawing mustn't jump under the finger.
    else camera = { ...camera, y: camera.y + (height - before.height) / 2 };
  }

  function move(x: number, y: number) {
    const { zoom } = camera;
    const across = (zoom * SIDE * TW) / 2;
    const down = zoom * SIDE * TH;
    camera = {
      zoom,
      x: Math.min(size.width - MIN_VISIBLE + across, Math.max(MIN_VISIBLE - across, x)),
      y: Math.min(size.height - MIN_VISIBLE, Math.max(MIN_VISIBLE - down, y)),
    };
    redraw();
  }

  /** Zooms around a point of the canvas, which stays in place. */
  function zoomAt(factor: number, x: number, y: number) {
    const zoom = Math.min(MAX_ZOOM, Math.max(MIN_ZOOM, factor * camera.zoom));
    const share = zoom / camera.zoom;
    camera = { ...camera, zoom };
    move(x + (camera.x - x) * share, y + (camera.y - y) * share);
  }

  /** The last drawing, without animations. */
  const still = document.createElement('canvas');
  let frame = 0;

  /** Animates the barbecues in the garden, above a cached picture of everything else. */
  function burn({ d, lvl, roofPrev }: Editor) {
    cancelAnimationFrame(frame);
    const all = lvl || roofPrev ? [] : (d.g ?? []).filter(isBarbecue);
    const rooms = all.length ? cellsOfHouse(d) : [];
    const fires = all.filter(([x, y]) => !isHidden(rooms, x, y));
    if (!fires.length) return;
    const lying = surface.getTransform();
    Object.assign(still, { width: canvas.width, height: canvas.height });
    still.getContext('2d')?.drawImage(canvas, 0, 0);
    const go = (time: number) => {
      surface.resetTransform();
      surface.clearRect(0, 0, canvas.width, canvas.height);
      surface.drawImage(still, 0, 0);
      surface.setTransform(lying);
      for (const [x, y] of fires) drawFire(surface, ...at(x + 0.5, y + 0.5), time / 1000);
      frame = requestAnimationFrame(go);
    };
    frame = requestAnimationFrame(go);
  }

  const look = (dx: number, dy: number) => move(camera.x + dx, camera.y + dy);
  const stopGestures = followGestures({
    ...{ element: canvas, byOneFinger: false, look },
    zoomAt(factor, clientX, clientY) {
      const { left, top } = canvas.getBoundingClientRect();
      zoomAt(factor, clientX - left, clientY - top);
    },
  });

  /** Moves higher storeys down to the middle of the canvas. */
  function topOf({ lvl, roofPrev, d }: Editor) {
    const raised = roofPrev ? storeysOf(d).length - 1 : lvl;
    return camera.y + STOREY_SHIFT * STOREY * camera.zoom * raised;
  }

  return {
    draw(editor) {
      resize();
      const ratio = canvas.width / size.width;
      const { zoom, x } = camera;
      surface.setTransform(1, 0, 0, 1, 0, 0);
      surface.clearRect(0, 0, canvas.width, canvas.height);
      surface.setTransform(ratio * zoom, 0, 0, ratio * zoom, ratio * x, ratio * topOf(editor));
      const { d, lvl, walls, roofPrev } = editor;
      inLight(DAYENV, () => {
        drawLot(surface);
        const open = roofPrev ? undefined : lvl;
        lkHouse(surface, withStoreysBelow(d, lvl), { open, hasBackWalls: walls !== 'down' });
      });
      if (!roofPrev) drawMarks(surface, editor);
      burn(editor);
    },
    placeAt(clientX, clientY, editor, up = 0) {
      const { left, top } = canvas.getBoundingClientRect();
      const across = (clientX - left - camera.x) / camera.zoom / (TW / 2);
      const down = ((clientY - top - topOf(editor)) / camera.zoom + STOREY * (editor.lvl + up)) / (TH / 2);
      return [(down + across) / 2, (down - across) / 2];
    },
    isTall: ({ d, lvl, walls }, wall) => walls !== 'down' && isBackWall(roomsOf(levelOf(d, lvl).w), wall),
    isSolid: false,
    look,
    zoom: (factor) => zoomAt(factor, size.width / 2, size.height / 2),
    close() {
      cancelAnimationFrame(frame);
      stopGestures();
    },
  };
}

/** Adds missing storeys below the edited one, so that it is drawn at its height. */
function withStoreysBelow(design: HouseDesign, storey: number): HouseDesign {
  const below = UPPER.slice(0, storey).map((key) => [key, design[key] ?? {}]);
  return { ...design, ...Object.fromEntries(below) };
}

let latest: { w: Wall[]; rooms: ReturnType<typeof lkInside> } | undefined;

/** Cached, as it is needed for every wall while a finger moves. */
function roomsOf(w: Wall[]) {
  if (latest?.w !== w) latest = { w, rooms: lkInside({ w }) };
  return latest.rooms;
}
