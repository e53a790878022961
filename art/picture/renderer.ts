import { DAY, type Daylight, NIGHT } from './daylight.ts';
import { Darkroom } from './develop.ts';
import {
  bindTextures,
  createGraphics,
  createProgram,
  createShadowMap,
  createTarget,
  type Program,
  type ShadowMap,
  type Target,
} from './graphics.ts';
import { TOWARDS_CAMERA } from './projection.ts';
import {
  DEPTH_FRAGMENT,
  DEPTH_VERTEX,
  GROUND,
  GROUND_FRAGMENT,
  MESH_VERTEX,
  MOST_LAMPS,
  SCREEN_VERTEX,
  SUM_FRAGMENT,
  surfaceFragment,
} from './shaders.ts';
import { FLOATS_PER_VERTEX, type Lamp, PATTERN_OFFSET, type Solid } from './solid.ts';
import {
  cameraView,
  cornersOf,
  pictureArea,
  pixelsPerMetre,
  skyDirection,
  sunDirection,
  viewFrom,
} from './views.ts';

export interface Wish {
  /** Picture pixels per world pixel. */
  readonly scale: number;
  /** More frames give smoother shadows and edges: 16 for a look, 32 to keep. */
  readonly frames: number;
  /** What the game multiplies the drawn picture by, across and up. */
  readonly stretch: readonly [number, number];
}

export interface Picture {
  readonly width: number;
  readonly height: number;
  /** The model's origin in the picture. */
  readonly anchor: readonly [number, number];
  readonly day: Uint8Array<ArrayBuffer>;
  readonly night: Uint8Array<ArrayBuffer>;
}

const SHADOW_REACH = 2.7;

/**
 * A picture is the sum of many frames. Each has a slightly moved camera, one direction of the sun and one of
 * the sky, both with shadows. Soft shadows, shaded corners and smooth edges follow without filters.
 */
export class Renderer {
  private readonly graphics = createGraphics();
  private readonly darkroom = new Darkroom(this.graphics);
  private readonly depthProgram = createProgram(this.graphics, DEPTH_VERTEX, DEPTH_FRAGMENT);
  private readonly sumProgram = createProgram(this.graphics, SCREEN_VERTEX, SUM_FRAGMENT);
  private readonly emptyMesh = this.graphics.createVertexArray();
  private readonly programs = new Map<number, Program>();
  private readonly shadowMaps = new Map<string, ShadowMap>();

  draw(solid: Solid, { scale, frames, stretch }: Wish): Picture {
    const { graphics } = this;
    const vertices = withGround(solid);
    const pixels = pixelsPerMetre(scale, stretch);
    const area = pictureArea(vertices, pixels);
    const size = [area.width, area.height] as const;
    const corners = cornersOf(vertices);
    const mesh = this.upload(vertices);
    const scene = createTarget(graphics, size, graphics.RGBA16F, 4, true);
    const sums = createTarget(graphics, size, graphics.RGBA32F, 3);
    const [sunShadow, skyShadow] = this.shadowMapsFor(Math.max(...size));
    const lamps = solid.lamps.slice(0, MOST_LAMPS);

    clear(graphics, sums);
    for (const { program } of mesh.groups) {
      graphics.useProgram(program.program);
      graphics.uniform3fv(program.uniform('towardsCamera'), TOWARDS_CAMERA);
      graphics.uniform1f(program.uniform('modelHeight'), Math.max(...corners.map((corner) => corner[1])));
      graphics.uniform1f(program.uniform('lot'), solid.lot);
      setLamps(graphics, program, lamps);
    }
    for (let frame = 0; frame < frames; frame++) {
      const sun = sunDirection(frame, frames);
      const sky = skyDirection(frame);
      const sunView = this.drawShadows(sunShadow, viewFrom(sun, corners), mesh);
      const skyView = this.drawShadows(skyShadow, viewFrom(sky, corners), mesh);
      const view = cameraView(area, pixels, corners, frame);
      const lightColors = [DAY, NIGHT].flatMap((daylight) => colorsOf(daylight, sky[1]));

      graphics.bindVertexArray(mesh.vertices);
      clear(graphics, scene);
      graphics.viewport(0, 0, ...size);
      graphics.enable(graphics.DEPTH_TEST);
      this.drawDepth(view, mesh.count);
      graphics.depthFunc(graphics.EQUAL);
      for (const { program, start, count } of mesh.groups) {
        graphics.useProgram(program.program);
        bindTextures(graphics, program, { sunShadow: sunShadow.texture, skyShadow: skyShadow.texture });
        graphics.uniformMatrix4fv(program.uniform('view'), false, view);
        graphics.uniformMatrix4fv(program.uniform('sunView'), false, sunView);
        graphics.uniformMatrix4fv(program.uniform('skyView'), false, skyView);
        graphics.uniform3fv(program.uniform('towardsSun'), sun);
        graphics.uniform3fv(program.uniform('towardsSky'), sky);
        graphics.uniform3fv(program.uniform('lightColors'), lightColors);
        // Lamps don't move: every fourth frame has them, four times as bright.
        graphics.uniform1i(program.uniform('lampCount'), frame % 4 ? 0 : lamps.length);
        graphics.drawElements(graphics.TRIANGLES, count, graphics.UNSIGNED_INT, start * 4);
      }
      graphics.depthFunc(graphics.LESS);
      this.addFrame(scene, sums);
    }
    const [day, night, ground] = sums.textures;
    const exposures = { size, frames, day, night, ground };
    const picture = {
      width: area.width,
      height: area.height,
      anchor: [-area.left, -area.top] as const,
      day: this.darkroom.develop(exposures, DAY),
      night: this.darkroom.develop(exposures, NIGHT),
    };
    for (const used of [scene, sums, mesh]) used.free();
    return picture;
  }

  /** Sorts the triangles by pattern, so that each pattern is one draw call. */
  private upload(vertices: Float32Array): Mesh {
    const { graphics } = this;
    const byPattern = new Map<number, number[]>();
    const count = vertices.length / FLOATS_PER_VERTEX;
    for (let vertex = 0; vertex < count; vertex += 3) {
      const pattern = vertices[vertex * FLOATS_PER_VERTEX + PATTERN_OFFSET] ?? 0;
      const members = byPattern.get(pattern) ?? [];
      byPattern.set(pattern, members);
      members.push(vertex, vertex + 1, vertex + 2);
    }
    const order = new Uint32Array(count);
    const groups: Mesh['groups'] = [];
    let start = 0;
    for (const [pattern, members] of byPattern) {
      order.set(members, start);
      groups.push({ program: this.programFor(pattern), start, count: members.length });
      start += members.length;
    }
    const layout = graphics.createVertexArray();
    const [vertexBuffer, orderBuffer] = [graphics.createBuffer(), graphics.createBuffer()];
    graphics.bindVertexArray(layout);
    graphics.bindBuffer(graphics.ARRAY_BUFFER, vertexBuffer);
    graphics.bufferData(graphics.ARRAY_BUFFER, vertices, graphics.STATIC_DRAW);
    graphics.bindBuffer(graphics.ELEMENT_ARRAY_BUFFER, orderBuffer);
    graphics.bufferData(graphics.ELEMENT_ARRAY_BUFFER, order, graphics.STATIC_DRAW);
    let offset = 0;
    [3, 3, 3, 3, 2, 4].forEach((floats, index) => {
      graphics.enableVertexAttribArray(index);
      graphics.vertexAttribPointer(index, floats, graphics.FLOAT, false, FLOATS_PER_VERTEX * 4, offset * 4);
      offset += floats;
    });
    const free = () => {
      graphics.deleteBuffer(vertexBuffer);
      graphics.deleteBuffer(orderBuffer);
      graphics.deleteVertexArray(layout);
    };
    return { vertices: layout, count, groups, free };
  }

  private programFor(pattern: number): Program {
    let program = this.programs.get(pattern);
    if (!program) {
      const fragment = pattern === GROUND ? GROUND_FRAGMENT : surfaceFragment(pattern);
      program = createProgram(this.graphics, MESH_VERTEX, fragment);
      this.programs.set(pattern, program);
    }
    return program;
  }

  /** Shadow maps follow the picture's size: a bigger one costs time and shows nothing. */
  private shadowMapsFor(pictureSize: number): [ShadowMap, ShadowMap] {
    const size = 2 ** Math.min(11, Math.max(8, Math.ceil(Math.log2(pictureSize * 1.6))));
    const mapFor = (name: string, pixels: number) => {
      const key = `${name} ${pixels}`;
      const map = this.shadowMaps.get(key) ?? createShadowMap(this.graphics, pixels);
      this.shadowMaps.set(key, map);
      return map;
    };
    return [mapFor('sun', size), mapFor('sky', size / 2)];
  }

  private drawShadows(map: ShadowMap, view: Float32Array, mesh: Mesh): Float32Array {
    const { graphics } = this;
    graphics.bindFramebuffer(graphics.FRAMEBUFFER, map.frame);
    graphics.viewport(0, 0, map.size, map.size);
    graphics.enable(graphics.DEPTH_TEST);
    graphics.clear(graphics.DEPTH_BUFFER_BIT);
    graphics.enable(graphics.POLYGON_OFFSET_FILL);
    graphics.polygonOffset(1.5, 3);
    graphics.bindVertexArray(mesh.vertices);
    graphics.useProgram(this.depthProgram.program);
    graphics.uniformMatrix4fv(this.depthProgram.uniform('view'), false, view);
    const ground = mesh.groups.at(-1)?.count ?? 0;
    graphics.drawElements(graphics.TRIANGLES, mesh.count - ground, graphics.UNSIGNED_INT, 0);
    graphics.disable(graphics.POLYGON_OFFSET_FILL);
    return view;
  }

  private drawDepth(view: Float32Array, count: number): void {
    const { graphics } = this;
    graphics.colorMask(false, false, false, false);
    graphics.useProgram(this.depthProgram.program);
    graphics.uniformMatrix4fv(this.depthProgram.uniform('view'), false, view);
    graphics.drawElements(graphics.TRIANGLES, count, graphics.UNSIGNED_INT, 0);
    graphics.colorMask(true, true, true, true);
  }

  private addFrame(scene: Target, sums: Target): void {
    const { graphics } = this;
    const [dayPicture, nightPicture, shape, ground] = scene.textures;
    graphics.bindFramebuffer(graphics.FRAMEBUFFER, sums.frame);
    graphics.useProgram(this.sumProgram.program);
    graphics.disable(graphics.DEPTH_TEST);
    graphics.enable(graphics.BLEND);
    graphics.blendFunc(graphics.ONE, graphics.ONE);
    graphics.bindVertexArray(this.emptyMesh);
    bindTextures(graphics, this.sumProgram, { dayPicture, nightPicture, shape, ground });
    graphics.drawArrays(graphics.TRIANGLES, 0, 3);
    graphics.disable(graphics.BLEND);
  }
}

interface Mesh {
  readonly vertices: WebGLVertexArrayObject;
  readonly count: number;
  /** The ground is the last one. */
  readonly groups: { program: Program; start: number; count: number }[];
  free(): void;
}

/** Adds the ground that catches the shadow; a subject without a lot gets one without size, so that nothing shows. */
function withGround({ vertices, lot }: Solid): Float32Array {
  const all = new Float32Array(vertices.length + 6 * FLOATS_PER_VERTEX);
  all.set(vertices);
  const reach = lot ? lot + SHADOW_REACH : 0;
  [
    [-reach, -reach],
    [reach, reach],
    [reach, -reach],
    [-reach, -reach],
    [-reach, reach],
    [reach, reach],
  ].forEach(([x = 0, z = 0], index) => {
    const start = vertices.length + index * FLOATS_PER_VERTEX;
    all.set([x, 0, z, 0, 1, 0], start);
    all[start + PATTERN_OFFSET] = GROUND;
  });
  return all;
}

function colorsOf({ sun, horizon, zenith, bounce }: Daylight, height: number): number[] {
  const part = Math.sqrt(height);
  const sky = horizon.map((value, index) => 2 * (value + ((zenith[index] ?? 0) - value) * part));
  return [...sun, ...sky, ...bounce];
}

function setLamps(graphics: WebGL2RenderingContext, program: Program, lamps: readonly Lamp[]): void {
  if (!lamps.length) return;
  const places = lamps.flatMap(({ place, reach }) => [...place, reach]);
  const colors = lamps.flatMap(({ color }) => color.map((value) => value * 4));
  graphics.uniform4fv(program.uniform('lampPlaces'), places);
  graphics.uniform3fv(program.uniform('lampColors'), colors);
}

function clear(graphics: WebGL2RenderingContext, target: Target): void {
  graphics.bindFramebuffer(graphics.FRAMEBUFFER, target.frame);
  target.textures.forEach((_, index) => {
    graphics.clearBufferfv(graphics.COLOR, index, [0, 0, 0, 0]);
  });
  graphics.clear(graphics.DEPTH_BUFFER_BIT);
}
