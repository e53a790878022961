import { planter } from '../../kit/garden.ts';
import { CREAM, DARK, GOLD, type Material, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, vent } from '../../kit/rooftop.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { cornice, door, onWalls, wallWindow } from '../../kit/walls.ts';

const WIDTH = 12;
const DEPTH = 10;
const HEIGHT = 7.6;
const VELVET = material('#a8323c', { pattern: 'brick', size: 0.36 });
const RED = material('#d13a35');
const BULB = material('#fff2c8', { glow: '#ffd069', strength: 3 });
const SCREEN = material('#fff4da', { glow: '#ffdf9a', strength: 1.5 });

/** Popcorn and a film reel on the roof, bulbs and posters below. No letters, as the game mirrors pictures. */
export default function cinema(model: Model): void {
  paving(model, [15.6, 15.6]);
  model.at({ x: -0.8, y: 0.16, z: -1.6 }, () => {
    model.box([WIDTH, HEIGHT, DEPTH], VELVET);
    onWalls(model, [WIDTH, DEPTH], (length, side) => drawWall(model, length, side));
    const roof = cornice(model, [WIDTH, DEPTH], HEIGHT, CREAM);
    flatRoof(model, [WIDTH + 0.8, DEPTH + 0.8], roof, CREAM, { height: 0.5 });
    drawTower(model, { z: DEPTH / 2 + 0.5 });
    drawPopcorn(model, { x: 3.5, y: roof + 0.1, z: 0.6 });
    drawReel(model, { x: -3.3, y: roof + 0.1, z: -0.4, turn: Math.PI / 4 });
    airConditioner(model, { x: 0.5, y: roof + 0.1, z: -3.2 });
    vent(model, { x: -1.6, y: roof + 0.1, z: -3.4 });
  });
  drawPavement(model);
}

function drawWall(model: Model, length: number, side: number): void {
  for (const x of [-length / 2 + 0.25, length / 2 - 0.25])
    model.box([0.5, HEIGHT, 0.2], CREAM, { x, z: 0.05 });
  if (side > 1) {
    for (const x of [-length / 4, length / 4])
      wallWindow(model, [1.4, 1.7], { x, y: 4.6 }, { bars: 2, lit: 0.7 });
    door(model, [1.3, 2.3], DARK, { x: length / 4 });
    return;
  }
  drawMarquee(model, length - 0.6);
  if (side === 0) {
    for (const x of [-1.5, 0, 1.5]) door(model, [1.2, 2.5], GOLD, { x }, GOLD);
    for (const x of [-4.1, 4.1]) drawPoster(model, x);
  } else {
    for (const x of [-3.1, 0, 3.1]) drawPoster(model, x);
  }
  for (const x of [-length / 2 + 2, length / 2 - 2])
    wallWindow(model, [1.5, 1.6], { x, y: 5.2 }, { bars: 2, lit: 0.9, frame: CREAM });
  model.light(7, { x: -length / 4, y: 2.4, z: 2 }, '#ffb85c', 1.3);
  model.light(7, { x: length / 4, y: 2.4, z: 2 }, '#ffb85c', 1.3);
}

/** A canopy with a bright band between two rows of bulbs. */
function drawMarquee(model: Model, width: number): void {
  const out = 1.9;
  model.at({ y: 3.2, z: out / 2 }, () => {
    model.box([width, 1.3, out], RED);
    model.box([width - 0.3, 0.7, 0.08], SCREEN, { y: 0.3, z: out / 2 });
    for (const x of [-width / 3.4, width / 3.4]) drawStar(model, 0.3, RED, { x, y: 0.65, z: out / 2 + 0.08 });
    model.box([width + 0.2, 0.12, out + 0.2], CREAM, { y: 1.3 });
    model.box([width - 0.3, 0.04, out - 0.3], material('#8f2f35', { pattern: 'seam', size: 0.5 }), {
      y: 1.42,
    });
    const bulbs = Math.floor(width / 0.55);
    for (let bulb = 0; bulb <= bulbs; bulb++) {
      const x = -width / 2 + 0.1 + (bulb * (width - 0.2)) / bulbs;
      for (const y of [0.14, 1.16]) model.ball(0.12, BULB, { x, y, z: out / 2 + 0.04 }, 1);
    }
  });
}

/** A bright frame with a landscape, which looks like a film poster at any size. */
function drawPoster(model: Model, x: number): void {
  const sky = material(model.pick(['#2f6fb8', '#f08a2c', '#7a3f9e']), { glow: '#ffb45a', strength: 0.7 });
  model.at({ x, y: 0.6 }, () => {
    model.box([1.5, 2.2, 0.14], GOLD, { z: 0.05 });
    model.box([1.2, 1.9, 0.04], sky, { y: 0.15, z: 0.14 });
    model.at({ y: 1.35, z: 0.16, tilt: Math.PI / 2 }, () => model.cylinder(0.32, 0.05, SCREEN, {}, 16));
    model.slab(
      [
        [-0.6, 0],
        [0.6, 0],
        [0.6, 0.4],
        [0.15, 0.8],
        [-0.2, 0.45],
        [-0.6, 0.6],
      ],
      0.06,
      DARK,
      { y: 0.15, z: 0.18 },
    );
  });
}

function drawTower(model: Model, place: Placement): void {
  const [width, height] = [3, 12.6];
  model.at(place, () => {
    model.box([width, height - 4.5, 1.2], CREAM, { y: 4.5 });
    model.box([width + 0.3, 0.3, 1.5], GOLD, { y: height });
    model.box([width - 0.9, 0.3, 1], RED, { y: height + 0.3 });
    model.box([width - 1.1, height - 5.2, 0.1], RED, { y: 4.9, z: 0.6 });
    for (let frame = 0; frame < 8; frame++) {
      const y = 5.1 + frame * 0.92;
      for (const x of [-1.24, 1.24]) model.box([0.32, 0.5, 0.12], SCREEN, { x, y, z: 0.58 });
      for (const z of [-0.3, 0.3]) model.box([0.1, 0.5, 0.32], SCREEN, { x: 1.48, y, z });
    }
    for (const y of [6.4, 8.6, 10.8]) drawStar(model, 0.68, BULB, { y, z: 0.72 });
  });
}

function drawStar(model: Model, radius: number, paint: Material, place: Placement): void {
  const outline = Array.from({ length: 10 }, (_, corner): [number, number] => {
    const reach = corner % 2 ? radius * 0.45 : radius;
    const angle = (corner / 10) * 2 * Math.PI;
    return [reach * Math.sin(angle), reach * Math.cos(angle)];
  });
  model.slab(outline, 0.12, paint, place);
}

function drawPopcorn(model: Model, place: Placement): void {
  const stripes = 16;
  const corn = ['#fff3cf', '#ffe49a', '#ffd873'].map((color) =>
    material(color, { glow: '#ffcf7a', strength: 0.35 }),
  );
  model.at(place, () => {
    for (let stripe = 0; stripe < stripes; stripe++) {
      const [from, to] = [(stripe / stripes) * 2 * Math.PI, ((stripe + 1) / stripes) * 2 * Math.PI];
      const edge = (angle: number, radius: number, y: number) =>
        [radius * Math.sin(angle), y, radius * Math.cos(angle)] as const;
      const paint = stripe % 2 ? WHITE : RED;
      model.quad(edge(from, 1.45, 0), edge(to, 1.45, 0), edge(to, 2.05, 3.5), edge(from, 2.05, 3.5), paint);
    }
    for (let piece = 0; piece < 70; piece++) {
      const angle = piece * 2.399963;
      const reach = Math.sqrt(piece / 70) * 2.1;
      const y = 3.5 + 1.15 * (1 - (reach / 2.2) ** 2) + 0.15 * model.random();
      model.ball(
        0.4 + 0.1 * model.random(),
        model.pick(corn),
        { x: reach * Math.cos(angle), y, z: reach * Math.sin(angle) },
        1,
      );
    }
  });
}

function drawReel(model: Model, place: Placement): void {
  const [radius, holes] = [2.1, 5];
  model.at(place, () => {
    model.box([1.6, 0.5, 1], DARK);
    model.at({ y: radius + 0.45, tilt: Math.PI / 2 }, () => {
      model.cylinder(radius * 0.86, 0.7, DARK, { y: -0.35 }, 32);
      for (const side of [-1, 1]) {
        const y = side * 0.38 - 0.07;
        model.cylinder(radius, 0.14, STEEL, { y }, 36);
        for (let hole = 0; hole < holes; hole++) {
          const angle = (hole / holes) * 2 * Math.PI + 0.3;
          const [x, z] = [1.2 * Math.cos(angle), 1.2 * Math.sin(angle)];
          model.cylinder(0.5, 0.18, DARK, { x, y: y - 0.02, z }, 20);
        }
        model.cylinder(0.28, 0.24, GOLD, { y: y - 0.05 }, 16);
      }
    });
  });
}

function drawPavement(model: Model): void {
  model.box([3.4, 0.06, 3.6], RED, { x: -0.8, y: 0.16, z: 5.6 });
  for (const x of [-2.7, 1.1]) {
    for (const z of [4.9, 7]) {
      model.cylinder(0.08, 0.95, GOLD, { x, y: 0.16, z }, 8);
      model.ball(0.15, GOLD, { x, y: 1.15, z }, 1);
    }
    model.bar([x, 0.95, 4.9], [x, 0.95, 7], 0.07, RED);
  }
  planter(model, { x: -6.4, z: 6.6, scale: 0.8 });
  planter(model, { x: 6.8, z: 6.8, scale: 0.9 });
  planter(model, { x: 6.9, z: -6.4, scale: 0.8 });
  streetLamp(model, { x: 7, z: 1 });
}
