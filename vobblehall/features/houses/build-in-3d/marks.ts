import { BoxGeometry, GridHelper, Group, Mesh, MeshBasicMaterial, type Object3D } from 'three';
import { SIDE } from '../../../../records/houses/house-design.ts';
import type { Corner } from '../builder/editing/edit.ts';
import type { Editor } from '../builder/editor.ts';
import { type Box, boxOf, type Marked, markedBy } from '../builder/marked.ts';
import { LVH, WH } from '../view-3d/heights.ts';

const HALF_WIDTH = 0.09;
/** The height of marks above the floor, which avoids z-fighting. */
const FLOOR_OFFSET = 0.05;
/** Highlights what a press would change, and the selected piece. */
export class Marks {
  readonly group = new Group();
  private readonly box = new BoxGeometry();
  private readonly pointer = markPaint('#ffd640');
  private readonly selected = markPaint('#5ee0ff');
  private readonly grid = new GridHelper(SIDE, SIDE, '#fff', '#fff');

  constructor(house: Object3D) {
    Object.assign(this.grid.material, { transparent: true, opacity: 0.26, depthWrite: false });
    this.grid.position.set(SIDE / 2, FLOOR_OFFSET, SIDE / 2);
    house.add(this.group);
  }

  show(editor: Editor) {
    this.group.clear();
    if (editor.roofPrev) return;
    this.group.position.y = LVH * editor.lvl;
    this.group.add(this.grid);
    const { sel, moving } = editor;
    const marked = markedBy(editor);
    if (marked) this.mark(marked, moving ? this.selected : this.pointer);
    if (sel) this.outline(boxOf(sel), this.selected);
  }

  free() {
    this.group.removeFromParent();
    this.grid.dispose();
    for (const resource of [this.box, this.pointer, this.selected]) resource.dispose();
  }

  private mark({ what, box }: Marked, paint: MeshBasicMaterial) {
    const [[x, y]] = box;
    if (what === 'corner') this.add([x - 0.12, y - 0.12], [x + 0.12, y + 0.12], paint, 0.3);
    else this.outline(box, paint, what === 'wall' ? WH + 0.03 : undefined);
  }

  private outline([one, other]: Box, paint: MeshBasicMaterial, height = 0.07) {
    const [left, right] = [Math.min(one[0], other[0]), Math.max(one[0], other[0])];
    const [top, bottom] = [Math.min(one[1], other[1]), Math.max(one[1], other[1])];
    const bar = (fromX: number, fromY: number, toX: number, toY: number) =>
      this.add([fromX - HALF_WIDTH, fromY - HALF_WIDTH], [toX + HALF_WIDTH, toY + HALF_WIDTH], paint, height);
    if (left === right || top === bottom) return bar(left, top, right, bottom);
    bar(left, top, right, top);
    bar(left, bottom, right, bottom);
    bar(left, top, left, bottom);
    bar(right, top, right, bottom);
  }

  private add([left, top]: Corner, [right, bottom]: Corner, paint: MeshBasicMaterial, height: number) {
    const mark = new Mesh(this.box, paint);
    mark.scale.set(right - left, height, bottom - top);
    mark.position.set((left + right) / 2, FLOOR_OFFSET + height / 2, (top + bottom) / 2);
    mark.renderOrder = 5;
    this.group.add(mark);
  }
}

function markPaint(color: string) {
  return new MeshBasicMaterial({ color, transparent: true, opacity: 0.6, depthWrite: false });
}
