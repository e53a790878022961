import type { Group, ShaderMaterial } from 'three';
import { type Item, isStandingWork } from '../../../../records/houses/house-design.ts';
import { isOnLot } from '../builder/editing/floors.ts';
import type { Editor } from '../builder/editor.ts';
import { turnAt } from '../builder/strokes.ts';
import { lkInside } from '../drawing/rooms.ts';
import { instancesIn, nameOf } from '../view-3d/house.ts';
import { Instances } from '../view-3d/instances.ts';
import { betweenWalls } from '../view-3d/light/reach.ts';
import { loadPiece } from '../view-3d/shapes.ts';
import type { Storey } from '../view-3d/storeys.ts';
import { type Light, surface } from '../view-3d/surface.ts';

/** A translucent preview of the piece that a press would place. */
export class Ghost {
  private readonly paint: ShaderMaterial;
  private name = '';
  private copies: Instances | undefined;

  constructor(
    private readonly house: Group,
    light: Light,
  ) {
    this.paint = surface(light, 'GHOST');
  }

  show(editor: Editor, storeys: readonly Storey[]) {
    const { lvl: index } = editor;
    const { f = [], rooms = lkInside({}) } = storeys.find((storey) => storey.index === index) ?? {};
    const item = pieceOf(editor);
    const name = item ? nameOf(item) : '';
    const [copy] = (item && instancesIn({ index, w: [], o: [], f, g: [item], rooms }, {}).get(name)) ?? [];
    if (name !== this.name) this.take(name);
    const shape = copy && loadPiece(name).solid;
    this.copies?.show(shape ? [betweenWalls(copy, shape)] : []);
  }

  free() {
    this.copies?.free();
    this.paint.dispose();
  }

  private take(name: string) {
    this.name = name;
    this.copies?.free();
    const shape = name && loadPiece(name).solid;
    this.copies = shape ? new Instances(this.house, shape, this.paint) : undefined;
  }
}

function pieceOf(editor: Editor): Item | undefined {
  const { tool, hover, drag, moving, roofPrev, ipick, carm, rot } = editor;
  if (!hover || drag || moving || roofPrev || !isOnLot(hover.cell)) return undefined;
  if (tool !== 'item' && tool !== 'stairs') return undefined;
  const code = tool === 'stairs' ? 'stairs' : ipick;
  if (isStandingWork(code)) return undefined;
  const turn = tool === 'stairs' ? rot : turnAt(editor, hover.cell);
  return [...hover.cell, code, turn, code === 'g_car' ? carm : null];
}
