import { toast } from '../../../core/message.ts';
import { ask } from '../../../shared/ask.ts';
import type { Tile } from '../../indoors/path.ts';
import { type Dragged, type Point, watchPresses } from '../../indoors/presses.ts';
import { inRoom, tileUnder, type View } from '../../indoors/view.ts';
import {
  type Cell,
  type FloorObject,
  pickUp,
  placeHeld,
  type RoomState,
  type StandingPiece,
} from '../room.ts';
import { thingAt } from './hit-test.ts';
import { paintingAt } from './paintings.ts';
import { type Resident, roomWalk } from './resident.ts';
import { rRi } from './turns.ts';

export interface SceneView {
  /** Quarter turns of the camera. */
  k: number;
  me?: Resident | undefined;
  draw(): void;
}

export function watchTaps(
  canvas: HTMLCanvasElement,
  view: View,
  room: RoomState,
  scene: SceneView,
  changed: () => void,
) {
  watchPresses(canvas, view, {
    over(point, isMouse) {
      scene.draw();
      const cell = point && cellUnder(point);
      // Leaves the preview in place when a finger leaves the room.
      if (room.hold) room.hover = cell ?? room.hover;
      else room.hover = isMouse && point && !thingUnder(point) ? cell : undefined;
      return Boolean(cell || (point && paintingUnder(point)));
    },
    press(point) {
      const cell = cellUnder(point);
      if (!room.hold) choose(point, cell);
      else if (!cell) room.selArt = paintingUnder(point);
      else if (!placeHeld(room, cell)) toast('No room there.');
      scene.draw();
      changed();
    },
    grab(point) {
      const { sel, mine, hold } = room;
      const isChosen = mine && sel && !hold && thingUnder(point)?.piece === sel;
      return isChosen ? drag(sel, point) : undefined;
    },
  });

  function choose(point: Point, cell?: Cell) {
    const thing = thingUnder(point);
    const painting = thing ? undefined : paintingUnder(point);
    room.selArt = room.mine ? painting : (painting ?? thing?.object);
    room.sel = thing?.piece;
    if (thing?.object && room.mine) void putAway(thing.object);
    if (!cell || thing || !scene.me) return;
    view.pushed = { x: 0, y: 0 };
    roomWalk(room, scene.me, cell);
  }

  async function putAway(object: FloorObject) {
    if (!(await ask({ title: `Put ${object.name} back in your collection?`, yes: 'Put back' }))) return;
    room.objs = room.objs.filter((other) => other !== object);
    room.dirty = true;
    scene.draw();
    changed();
  }

  /** Drags the selected piece. Puts it back if it doesn't fit where it is dropped. */
  function drag(piece: StandingPiece, from: Point): Dragged {
    const first = cellUnder(from) ?? { x: piece.gx, y: piece.gy };
    const wasDirty = room.dirty;
    return {
      move(to) {
        if (room.sel === piece) pickUp(room);
        const { x, y } = cellAt(to);
        room.hover = { x: piece.gx + x - first.x, y: piece.gy + y - first.y };
        scene.draw();
      },
      drop() {
        if (!room.hover || !placeHeld(room, room.hover)) {
          Object.assign(room, {
            sel: piece,
            hold: undefined,
            items: [...room.items, piece],
            dirty: wasDirty,
          });
          toast('No room there.');
        }
        room.hover = undefined;
        scene.draw();
        changed();
      },
    };
  }

  function thingUnder(point: Point) {
    return thingAt(room, scene.k, inRoom(view, point));
  }

  function paintingUnder(point: Point) {
    return paintingAt(room, scene.k, inRoom(view, point));
  }

  /** The cell may lie outside the room. */
  function cellAt(point: Point): Tile {
    const { x, y } = tileUnder(view, point);
    const [worldX, worldY] = rRi(x + 0.5, y + 0.5, scene.k, room.N);
    return { x: Math.floor(worldX), y: Math.floor(worldY) };
  }

  function cellUnder(point: Point): Cell | undefined {
    const cell = cellAt(point);
    const isInside = Math.min(cell.x, cell.y) >= 0 && Math.max(cell.x, cell.y) < room.N;
    return isInside ? cell : undefined;
  }
}
