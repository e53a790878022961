import { BLACK, type Material, material, STEEL } from './material.ts';
import type { Model, Placement } from './model.ts';

/** Vehicles are drawn larger than life, to match the streets. */
const VEHICLE_SCALE = 1.3;

const HEADLIGHT = material('#fff6dc', { glow: '#fff0c4', strength: 3.4 });
const TAIL_LIGHT = material('#d5281f', { glow: '#ff2a1a', strength: 2.6 });

/** Draws a vehicle in real metres that faces +x. */
export function onStreet(model: Model, draw: () => void): void {
  model.lot = 1.4;
  model.at({ scale: VEHICLE_SCALE }, draw);
}

/** Draws a street vehicle on a plot, and restores the plot's `lot`. */
export function parked(model: Model, drawVehicle: (model: Model) => void, place: Placement): void {
  const { lot } = model;
  model.at(place, () => drawVehicle(model));
  model.lot = lot;
}

export function axle(model: Model, x: number, width: number, radius = 0.48): void {
  for (const side of [-1, 1]) {
    model.at({ x, y: radius, z: side * (width / 2 - 0.14), tilt: Math.PI / 2 }, () => {
      model.cylinder(radius, 0.32, BLACK, { y: -0.16 }, 20);
      model.cylinder(radius * 0.55, 0.36, STEEL, { y: -0.18 }, 12);
    });
  }
}

export function headlights(model: Model, x: number, y: number, apart: number): void {
  for (const side of [-1, 1])
    model.cushion([0.1, 0.24, 0.42], HEADLIGHT, { x, y, z: (side * apart) / 2 }, 0.04);
  model.light(3.6, { x: x + 2.2, y: 0.5 }, '#ffe2a4', 0.8);
}

export function tailLights(model: Model, x: number, y: number, apart: number): void {
  for (const side of [-1, 1]) model.box([0.1, 0.34, 0.24], TAIL_LIGHT, { x, y, z: (side * apart) / 2 });
}

/** A dark window on the side of a vehicle. With `lit`, its inside is lit at night. */
export function sidePane(
  model: Model,
  [width, height]: readonly [number, number],
  place: Placement,
  lit = false,
): void {
  const half = width / 2;
  const light = lit ? { glow: '#ffc877', strength: 1.25 } : { glow: '#33507a', strength: 0.12 };
  const pane = material('#2b4358', { gloss: 0.9, ...light });
  model.at(place, () => {
    model.quad([-half, 0, 0.02], [half, 0, 0.02], [half, height, 0.02], [-half, height, 0.02], pane);
    const shine = material('#7fa6bf', { gloss: 0.9, ...light });
    const [left, right] = [-half * 0.55, half * 0.05];
    model.quad(
      [left, 0, 0.03],
      [right, 0, 0.03],
      [right + 0.22, height, 0.03],
      [left + 0.22, height, 0.03],
      shine,
    );
  });
}

export function stripe(
  model: Model,
  length: number,
  height: number,
  paint: Material,
  place: Placement,
): void {
  model.box([length, height, 0.03], paint, { z: 0.005, ...place });
}
