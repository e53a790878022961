/*
 * Lays out a hire station: a wooden deck with a hut on it, and boats, boards and a palm around it.
 * The hut has its own placement at the deck's top, 0.5, while the other things give their heights
 * from the ground. onWalls passes drawWall the number of each wall, and wall 0 is the one with the
 * counter and the door.
 */
import { cycle } from '../../kit/lists.ts';
import { DARK, material, STEEL, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { flag, parasol } from '../../kit/street.ts';
import { palmTree } from '../../kit/trees.ts';
import { awning, door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';
import { stringLights } from '../../kit/yard.ts';

const WIDTH = 5.6;
const DEPTH = 5.6;
const BOARDS = material('#3aa7c9', { pattern: 'stripe', size: 0.9 });
const ROOF = material('#f05a3c', { pattern: 'plank', size: 0.5 });
const PAINTS = ['#ffcf3f', '#f0455f', '#2fb89a', '#ff8a2c', '#7a5fd0'];

/** A striped hut with kayaks, surfboards and jet skis for hire. */
export default function beachHut(model: Model): void {
  model.box([9.6, 0.5, 10], WOOD, { x: -2, z: -1.4 });
  model.at({ x: -2.6, y: 0.5, z: -3 }, () => {
    model.box([WIDTH, 3.4, DEPTH], BOARDS);
    onWalls(model, [WIDTH, DEPTH], (_, side) => drawWall(model, side));
    // The quarter turn brings the gable to the front, above the counter. It also swaps length and
    // width, hence DEPTH before WIDTH; the two are equal now, but the order matters once they
    // differ.
    gableRoof(model, [DEPTH, WIDTH], 3.5, ROOF, BOARDS, { y: 3.4, turn: Math.PI / 2 }, { over: 0.7 });
    drawLifebuoy(model, { y: 4.9, z: DEPTH / 2 + 0.15 });
  });
  for (let board = 0; board < 5; board++)
    drawBoard(model, board, { x: 3.2 + board * 0.15, z: -5.6 + board * 1.25 });
  for (let boat = 0; boat < 3; boat++)
    drawKayak(model, cycle(PAINTS, boat * 2), { x: -5.6 + boat * 1.75, y: 0.3, z: 5.4, turn: 1.35 });
  drawJetSki(model, '#f0455f', { x: 2, z: 5.4, turn: -1.1 });
  drawJetSki(model, '#2f7fd0', { x: 4.9, z: 4.6, turn: -1.1 });
  parasol(model, '#ffb52e', { x: 1.2, y: 0.5, z: 1.4 });
  palmTree(model, { x: 6.2, z: -6.2, scale: 1.05 });
  flag(model, 7, '#f0455f', { x: -6.6, z: 3.2 });
  stringLights(model, [-5.6, 4, 0.6], [1.2, 3.6, 2.2]);
}

function drawWall(model: Model, side: number): void {
  // Each wall draws both its corner posts. They reach 2.85, just past the wall's end at 2.8, so
  // the posts of neighbouring walls merge at the corner.
  for (const x of [-2.7, 2.7]) model.box([0.3, 3.4, 0.3], WHITE, { x });
  if (side === 0) {
    wallWindow(model, [2.9, 1.5], { x: -0.8, y: 1.2 }, { bars: 0, lit: 1, strength: 1.3 });
    model.box([3.3, 0.16, 0.9], WOOD, { x: -0.8, y: 1.1, z: 0.4 });
    awning(model, [3.5, 1.3], '#ffb52e', { x: -0.8, y: 3.1 }, { stripe: 0.7, drop: 0.5 });
    // The awning ends at x 0.95, which leaves the door, from 1.25 to 2.35, free.
    door(model, [1.1, 2.2], material('#ffcf3f'), { x: 1.8 });
    wallLamp(model, { x: 1.8, y: 2.5 });
  } else if (side === 1) wallWindow(model, [1.6, 1.4], { y: 1.2 }, { bars: 2, lit: 1, flowers: true });
  else wallWindow(model, [1.4, 1.2], { y: 1.3 }, { lit: 1 });
}

function drawLifebuoy(model: Model, place: Placement): void {
  model.at(place, () => {
    model.ring(0.75, 0.24, WHITE);
    // About a quarter of a turn apart. The balls are thicker than the ring, 0.33 against 0.24, so
    // they look like bands around it.
    for (const turn of [0.8, 2.37, 3.94, 5.5])
      model.ball(
        0.33,
        material('#f0402f'),
        { x: 0.75 * Math.cos(turn), y: 0.75 * Math.sin(turn), scale: [1, 1, 0.8] },
        1,
      );
  });
}

function drawBoard(model: Model, index: number, place: Placement): void {
  // An ellipse centred 2 above the origin with a half height of 2, so its lowest point is at 0 and
  // the board leans from its foot.
  const outline = Array.from({ length: 16 }, (_, corner): [number, number] => {
    const angle = (corner / 16) * 2 * Math.PI;
    return [0.52 * Math.cos(angle), 2 + 2 * Math.sin(angle)];
  });
  model.at({ ...place, turn: 0.9, tilt: -0.1 }, () => {
    model.slab(outline, 0.16, material(cycle(PAINTS, index)));
    model.box([0.16, 3.4, 0.2], WHITE, { y: 0.3 });
  });
}

function drawKayak(model: Model, color: string, place: Placement): void {
  model.at(place, () => {
    model.ball(1, material(color, { gloss: 0.4 }), { scale: [2.7, 0.42, 0.6] }, 2);
    // The cockpit is a dark ball that pokes through the hull: it reaches 0.47, the hull 0.42.
    model.ball(1, DARK, { y: 0.22, scale: [0.7, 0.25, 0.36] }, 2);
    model.bar([-1.2, 0.6, -0.8], [1.2, 0.6, 0.8], 0.05, WHITE, 5);
  });
}

function drawJetSki(model: Model, color: string, place: Placement): void {
  model.at(place, () => {
    model.ball(1, WHITE, { y: 0.4, scale: [1.7, 0.5, 0.7] }, 2);
    model.cushion([1.9, 0.5, 0.75], material(color, { gloss: 0.5 }), { x: 0.3, y: 0.6 }, 0.24);
    model.cushion([1.4, 0.35, 0.5], DARK, { x: -0.7, y: 0.85 }, 0.15);
    // The column leans back to x 0.2 and y 1.5, where the handlebar crosses its end.
    model.bar([0.5, 0.9, 0], [0.2, 1.5, 0], 0.09, STEEL, 5);
    model.bar([0.2, 1.5, -0.5], [0.2, 1.5, 0.5], 0.07, DARK, 5);
  });
}
