import { type Group, Mesh, MeshBasicMaterial, PlaneGeometry, Sprite, SpriteMaterial, Texture } from 'three';
import { workPicture } from '../drawing/works.ts';
import { CELL, LVH } from './heights.ts';
import { placeOf } from './open-walls.ts';
import { THICK } from './openings.ts';
import type { Storey } from './storeys.ts';

/** In cells: the side of a picture on a wall and of its frame, and the height of its middle. */
const SIDE = 0.56;
const FRAME = 0.66;
const MIDDLE = 0.88;
/** What stands in a room is as wide. */
const WIDE = 0.85;
const AWAY = THICK / 2 / CELL + 0.012;

interface Shown {
  node: Mesh | Sprite;
  /** It hangs on a wall, and goes with it. */
  wall?: number;
}

/** What players have made, on the walls of a house and in its rooms. */
export class Works {
  private shown: Shown[] = [];
  private storeys: readonly Storey[] = [];
  private readonly flat = new PlaneGeometry(1, 1);
  private readonly gold = new MeshBasicMaterial({ color: '#dbb14c' });

  constructor(private readonly group: Group) {}

  show(storeys: readonly Storey[]) {
    this.storeys = storeys;
    for (const { node } of this.shown) {
      node.removeFromParent();
      if (node.material !== this.gold) (node.material as MeshBasicMaterial).map?.dispose();
    }
    this.shown = storeys.flatMap((storey) => [...this.onWalls(storey), ...this.inRooms(storey)]);
    for (const { node } of this.shown) this.group.add(node);
  }

  /** With pictures that have come meanwhile. */
  again() {
    this.show(this.storeys);
  }

  /** Pictures are gone with the walls that have sunk. */
  follow(opened: readonly number[]) {
    for (const { node, wall } of this.shown) if (wall !== undefined) node.visible = (opened[wall] ?? 0) < 0.3;
  }

  private onWalls(storey: Storey): Shown[] {
    return storey.o.flatMap(([x, y, direction, code, id]) => {
      if (code !== 'artw') return [];
      const wall = placeOf(storey, [x, y, direction]);
      const isAlongX = direction === 'h';
      return [1, -1].flatMap((front) =>
        [
          { side: FRAME, away: AWAY, paint: this.gold },
          { side: SIDE, away: AWAY + 0.006, paint: new MeshBasicMaterial({ map: textureOf(id) }) },
        ].map(({ side, away, paint }) => {
          const node = new Mesh(this.flat, paint);
          node.scale.set(side, side, 1);
          const [across, along] = isAlongX ? [0.5, front * away] : [front * away, 0.5];
          node.position.set(x + across, storey.index * LVH + MIDDLE, y + along);
          node.rotation.y = (isAlongX ? 0 : Math.PI / 2) + (front > 0 ? 0 : Math.PI);
          return { node, wall };
        }),
      );
    });
  }

  private inRooms({ g, index }: Storey): Shown[] {
    return g.flatMap(([x, y, code, , id]) => {
      if (code !== 'art' && code !== 'obj') return [];
      const picture = workPicture(id);
      const node = new Sprite(new SpriteMaterial({ map: textureOf(id) }));
      const height = WIDE * (picture ? picture.naturalHeight / picture.naturalWidth : 1);
      node.scale.set(WIDE, height, 1);
      node.center.set(0.5, 0);
      node.position.set(x + 0.5, index * LVH + 0.02, y + 0.5);
      return [{ node }];
    });
  }
}

function textureOf(id: unknown) {
  const picture = workPicture(id);
  if (!picture) return null;
  const texture = new Texture(picture);
  texture.colorSpace = 'srgb';
  texture.needsUpdate = true;
  return texture;
}
