/*
 * Shows players' works in the 3D house: framed pictures on both sides of walls, pictures on
 * easels, and flat cut-outs of objects. `show` replaces the whole set when the house changes, and
 * `follow` then adjusts that set to the camera and the lowered walls. Both work on the `shown`
 * list, while `textures` remembers what the next `show` has to free.
 */
import { Group, Mesh, MeshBasicMaterial, type Object3D, PlaneGeometry, Texture, type Vector3 } from 'three';
import { isStandingWork } from '../../../../records/houses/house-design.ts';
import { fitSquare, workPicture } from '../drawing/works.ts';
import { CELL, LVH } from './heights.ts';
import { isOfBlocks } from './house.ts';
import { groupOf } from './open-walls.ts';
import { WALL_THICKNESS } from './openings.ts';
import type { Storey } from './storeys.ts';

/** In cells: the side of a picture and of its frame, and the height of its middle on a wall. */
const SIDE = 0.56;
const FRAME = 0.66;
const MIDDLE = 0.88;
/** In cells: the width of a 3D object's picture, and the height of an easel. */
const PICTURE_WIDTH = 0.8;
const EASEL = 0.42;
/**
 * Half the wall's thickness, converted from metres to cells, plus a little so that the frame
 * stands clear of the wall.
 */
const WALL_DISTANCE = WALL_THICKNESS / 2 / CELL + 0.012;
/**
 * The distance between frame, canvas and picture. In one plane they would flicker.
 */
const GAP = 0.008;

interface PlacedWork {
  node: Object3D;
  /** The group of the wall that it hangs on. Works in rooms have none, and turn to the camera. */
  wall?: number;
}

/**
 * The square and the three plain materials are shared by the panels, so `show` must not dispose of
 * them.
 */
const SQUARE = new PlaneGeometry(1, 1);
const GOLD = new MeshBasicMaterial({ color: '#dbb14c' });
const WOOD = new MeshBasicMaterial({ color: '#8a5f38' });
const CANVAS = new MeshBasicMaterial({ color: '#faf4e6' });

export class Works {
  private shown: PlacedWork[] = [];
  /**
   * Textures made since the last `show`. Removing a mesh doesn't free its texture in graphics
   * memory, so they are disposed of by hand.
   */
  private textures: Texture[] = [];

  constructor(private readonly group: Group) {}

  show(storeys: readonly Storey[]) {
    for (const { node } of this.shown) node.removeFromParent();
    for (const texture of this.textures) texture.dispose();
    // Has to be emptied before the works are built, as `textureOf` adds the new textures to it.
    this.textures = [];
    this.shown = storeys.flatMap((storey) => [...this.onWalls(storey), ...this.inRooms(storey)]);
    for (const { node } of this.shown) this.group.add(node);
  }

  /** Hides pictures on lowered walls, and turns works in rooms to the camera. */
  follow(opened: readonly number[], { x, z }: Vector3) {
    // Compares with `undefined`, because 0 can be an index into `opened`. Only the turn around the
    // vertical axis changes, so works stay upright.
    for (const { node, wall } of this.shown)
      if (wall === undefined) node.rotation.y = Math.atan2(x - node.position.x, z - node.position.z);
      else node.visible = (opened[wall] ?? 0) < 0.3;
  }

  private onWalls(storey: Storey): PlacedWork[] {
    return storey.o.flatMap(([x, y, direction, code, id]) => {
      if (code !== 'artw') return [];
      const isAlongX = direction === 'h';
      // One picture for each side of the wall, both tied to the same wall group. For a wall along
      // x at (2, 3), they hang at x 2.5, just in front of and behind z 3.
      return [1, -1].map((front) => {
        const node = this.framed(id, 0);
        const [across, along] = isAlongX ? [0.5, front * WALL_DISTANCE] : [front * WALL_DISTANCE, 0.5];
        node.position.set(x + across, storey.index * LVH + MIDDLE, y + along);
        node.rotation.y = (isAlongX ? 0 : Math.PI / 2) + (front > 0 ? 0 : Math.PI);
        return { node, wall: groupOf(storey, [x, y, direction]) };
      });
    });
  }

  private inRooms({ g, index }: Storey): PlacedWork[] {
    return g.flatMap((item) => {
      const [x, y, code, , id] = item;
      if (!isStandingWork(code) || isOfBlocks(item)) return [];
      const node = code === 'art' ? this.onEasel(id) : this.thing(id);
      node.position.set(x + 0.5, index * LVH + 0.02, y + 0.5);
      return [{ node }];
    });
  }

  private onEasel(id: unknown) {
    // The frame's middle is at 0.42 + 0.33 = 0.75, so its lower edge rests at the easel's height.
    const node = this.framed(id, EASEL + FRAME / 2);
    // The legs reach up to 0.47, so their tops are hidden behind the frame, which begins at 0.42.
    for (const x of [-0.2, 0.2]) node.add(panel(WOOD, [0.04, EASEL + 0.1], [x, EASEL / 2, -GAP]));
    return node;
  }

  private framed(id: unknown, height: number) {
    const frame = new Group().add(
      panel(GOLD, [FRAME, FRAME], [0, height, 0]),
      panel(CANVAS, [SIDE, SIDE], [0, height, GAP]),
    );
    const picture = workPicture(id);
    // Without a picture, the empty canvas stays in its frame.
    if (!picture) return frame;
    const place = fitSquare(picture);
    const paint = new MeshBasicMaterial({ map: this.textureOf(id), transparent: true });
    return frame.add(panel(paint, [SIDE * place.width, SIDE * place.height], [0, height, 2 * GAP]));
  }

  private thing(id: unknown) {
    const picture = workPicture(id);
    // Keeps the picture's proportions: 400 by 600 pixels become 0.8 by 1.2 cells.
    const height = PICTURE_WIDTH * (picture ? picture.naturalHeight / picture.naturalWidth : 1);
    // Pixels with an alpha below 0.3 are dropped, so the clear parts of a cut-out don't hide what
    // is behind them.
    const paint = new MeshBasicMaterial({ map: this.textureOf(id), transparent: true, alphaTest: 0.3 });
    // Without a picture, the material would paint a plain white square.
    paint.visible = picture !== undefined;
    return new Group().add(panel(paint, [PICTURE_WIDTH, height], [0, height / 2, 0]));
  }

  private textureOf(id: unknown) {
    const picture = workPicture(id);
    if (!picture) return null;
    const texture = new Texture(picture);
    texture.colorSpace = 'srgb';
    // three.js uploads the image only after this is set.
    texture.needsUpdate = true;
    this.textures.push(texture);
    return texture;
  }
}

function panel(paint: MeshBasicMaterial, [width, height]: [number, number], at: [number, number, number]) {
  const mesh = new Mesh(SQUARE, paint);
  mesh.scale.set(width, height, 1);
  mesh.position.set(...at);
  return mesh;
}
