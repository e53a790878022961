import { Group, type ShaderMaterial } from 'three';
import { Model } from '../../../../art/kit/model.ts';
import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { isUnderRoof, roofsOf } from '../drawing/roof-shape.ts';
import { instancesIn } from './house.ts';
import { type Instance, Instances } from './instances.ts';
import { Halos } from './light/halos.ts';
import { betweenWalls } from './light/reach.ts';
import { lampsOf, RoomLight } from './light/room-light.ts';
import { buildRoofs } from './roof.ts';
import { shapeOf } from './shape.ts';
import { isMade, loadPiece } from './shapes.ts';
import { type Storey, storeysAt } from './storeys.ts';
import { type Light, shadowSurface, surface } from './surface.ts';
import { buildGround, PLANTS } from './surroundings.ts';
import { Works } from './works.ts';

/** Milliseconds for building new pieces at a time. */
const SLICE_MS = 14;
/** The size of a halo, relative to the reach of its lamp. */
const HALO = 0.26;
const AT_ORIGIN: Instance[] = [{ x: 0, y: 0, z: 0 }];

type Named = ReadonlyMap<string, readonly Instance[]>;

export class Scenery {
  readonly group = new Group();
  private readonly room = new RoomLight();
  private readonly solid: ShaderMaterial;
  private readonly glass: ShaderMaterial;
  private readonly meadow: ShaderMaterial;
  private readonly shadow: ShaderMaterial;
  private readonly halos: Halos;
  readonly works = new Works(this.group);
  private readonly drawn = new Map<string, Instances[]>();
  private storeys: { storey: Storey; copies: Named }[] = [];
  private needed: Named = new Map();
  private missing: string[] = [];
  private roof: Instances[] = [];
  private top = 0;

  constructor(light: Light) {
    light.rooms.value = this.room.texture;
    this.solid = surface(light);
    this.glass = surface(light, 'GLASS');
    this.meadow = surface(light, 'MEADOW');
    this.shadow = shadowSurface(light);
    this.halos = new Halos(this.group, light);
    this.build('ground', buildGround, this.meadow);
  }

  /** Shows a house up to a storey, or with its roof. Returns the highest visible storey. */
  show(design: HouseDesign, top: number, hasRoof: boolean) {
    const storeys = hasRoof ? withoutHiddenFloors(design) : storeysAt(design);
    this.storeys = storeys.map((storey) => ({ storey, copies: instancesIn(storey, design) }));
    this.top = top;
    const visible = this.storeys.filter(({ storey }) => storey.index <= top);
    this.works.show(visible.map(({ storey }) => storey));
    const needed = new Map(PLANTS);
    for (const { copies } of visible)
      for (const [name, more] of copies) needed.set(name, [...(needed.get(name) ?? []), ...more]);
    for (const name of this.drawn.keys()) if (!needed.has(name)) this.place(name, []);
    this.needed = needed;
    // Walls and floors are quick to build, so the first frame includes them.
    const isReady = (name: string) => isMade(name) || /^(wall|floor|post|railing)/.test(name);
    this.missing = [...needed.keys()].filter((name) => !isReady(name));
    for (const [name, copies] of needed) if (isReady(name)) this.place(name, copies);
    for (const part of this.roof) part.free();
    this.roof = hasRoof ? this.build('roof', (model) => buildRoofs(model, design, storeys), this.solid) : [];
    return visible.at(-1)?.storey.index ?? 0;
  }

  /** Builds some of the missing pieces. Returns whether there are more. */
  buildMissing() {
    const started = performance.now();
    while (this.missing.length && performance.now() - started < SLICE_MS) {
      const name = this.missing.shift() as string;
      this.place(name, this.needed.get(name) ?? []);
    }
    return this.isGrowing;
  }

  /** Whether pieces are still missing. */
  get isGrowing() {
    return this.missing.length > 0;
  }

  /** Adds a shape that exists only once. */
  private build(name: string, build: (model: Model) => void, material: ShaderMaterial) {
    const model = new Model(name, 1, true);
    build(model);
    const shape = shapeOf(model);
    const copies = shape ? [new Instances(this.group, shape, material, this.shadow)] : [];
    for (const each of copies) each.show(AT_ORIGIN);
    return copies;
  }

  private place(name: string, copies: readonly Instance[]) {
    const { solid, glass } = loadPiece(name);
    let drawn = this.drawn.get(name);
    if (!drawn) {
      drawn = [
        ...(solid ? [new Instances(this.group, solid, this.solid, this.shadow)] : []),
        ...(glass ? [new Instances(this.group, glass, this.glass)] : []),
      ];
      this.drawn.set(name, drawn);
    }
    const placed = solid ? copies.map((copy) => betweenWalls(copy, solid)) : copies;
    for (const each of drawn) each.show(placed);
  }

  /** Recomputes the light of all lamps, and the shade of the furniture. */
  lightRooms() {
    const furnished = this.storeys.map(({ storey, copies }) => {
      const standing = [...copies].flatMap(([name, all]) => {
        const shape = isMade(name) && loadPiece(name).solid;
        return shape ? all.flatMap((copy) => (copy.rooms ? [[shape, copy] as const] : [])) : [];
      });
      return { storey, standing };
    });
    this.room.show(furnished);
    const visible = furnished.filter(({ storey }) => storey.index <= this.top);
    const lamps = visible.flatMap(({ standing }) => standing.flatMap(lampsOf));
    this.halos.show(lamps.map((lamp) => ({ ...lamp, size: HALO * lamp.reach })));
  }
}

/** Leaves out floors without walls that are hidden by a roof. */
function withoutHiddenFloors(design: HouseDesign): Storey[] {
  const storeys = storeysAt(design);
  const roofs = roofsOf(design, storeys);
  return storeys.map((storey) => {
    const index = storey.index + 1;
    const above = storeys.find((other) => other.index === index) ?? { index };
    const isSeen = ([x, y, code]: readonly [x: number, y: number, code: string, ...rest: unknown[]]) =>
      // Stairs reach into the storey above.
      !isUnderRoof(roofs, code === 'stairs' ? above : storey, x, y);
    return { ...storey, f: storey.f.filter(isSeen), g: storey.g.filter(isSeen) };
  });
}
