import { expect, test } from 'vitest';
import { newPaper, type Paper, plain } from './paper.ts';
import type { Pen } from './stroke.ts';
import { SIDE } from './tips.ts';

const pen: Pen = {
  tool: 'pen',
  colour: '#ff0000',
  size: 10,
  opacity: 1,
  isFilled: false,
  isMirrored: false,
};

function begin() {
  const pixels = plain('#ffffff');
  const paper = newPaper(
    pixels,
    () => {},
    () => {},
  );
  const at = (x: number, y: number) => [...pixels.subarray(4 * (SIDE * y + x), 4 * (SIDE * y + x) + 4)];
  return { paper, at };
}

function draw(paper: Paper, change: Partial<Pen>, ...points: [x: number, y: number][]) {
  const [start, ...rest] = points.map(([x, y]) => ({ x, y }));
  paper.press(start ?? { x: 0, y: 0 }, { ...pen, ...change });
  for (const point of rest) paper.move([point]);
  paper.lift();
}

test('a transparent stroke is even where it crosses itself', () => {
  for (const tool of ['pen', 'brush']) {
    const { paper, at } = begin();
    draw(paper, { tool, opacity: 0.5, size: 20 }, [100, 100], [140, 100], [180, 100], [100, 100]);
    for (const x of [100, 120, 140, 165]) expect(at(x, 100)).toEqual([255, 128, 128, 255]);
  }
});

test('a mirror repeats lines and shapes on the other side', () => {
  const { paper, at } = begin();
  draw(paper, { isMirrored: true, tool: 'rect' }, [10, 10], [400, 400], [50, 50]);
  draw(paper, { isMirrored: true }, [100, 200], [100, 300]);
  expect(at(100, 250)).toEqual([255, 0, 0, 255]);
  for (let row = 0; row < SIDE; row += 10)
    for (let x = 0; x < SIDE / 2; x++) expect(at(x, row)).toEqual(at(SIDE - 1 - x, row));
  // The boxes that were shown during the drag have left no trace.
  expect([at(200, 10), at(30, 10)]).toEqual([
    [255, 255, 255, 255],
    [255, 0, 0, 255],
  ]);
});

test('a fill stops at lines, covers erased areas, and keeps solid ones', () => {
  const { paper, at } = begin();
  draw(paper, { size: 1, colour: '#000000' }, [200.5, -5], [200.5, 520]);
  draw(paper, { tool: 'erase', size: 60 }, [100, 100], [100, 200]);
  draw(paper, { tool: 'erase', size: 60, colour: '#00ff00' }, [100, 200], [100, 300]);
  expect(at(100, 150)).toEqual([0, 0, 0, 0]);
  paper.fill({ x: 100, y: 150 }, { ...pen, opacity: 0.5 });
  expect([at(100, 150), at(100, 290)]).toEqual([
    [255, 0, 0, 128],
    [255, 0, 0, 128],
  ]);
  paper.fill({ x: 10, y: 10 }, { ...pen, colour: '#0000ff', opacity: 0.5 });
  expect([at(10, 500), at(300, 10)]).toEqual([
    [0, 0, 255, 255],
    [255, 255, 255, 255],
  ]);
});

test('nothing of the old colour is left between a fill and a round line', () => {
  const pointAt = (step: number): [number, number] => [
    250 + 90 * Math.cos(step / 5),
    250 + 90 * Math.sin(step / 5),
  ];
  for (const tool of ['pen', 'brush']) {
    const { paper, at } = begin();
    draw(paper, { tool, colour: '#000000' }, ...Array.from({ length: 33 }, (_, step) => pointAt(step)));
    for (const x of [250, 5]) paper.fill({ x, y: 250 }, pen);
    const greens = Array.from(
      { length: SIDE * SIDE },
      (_, pixel) => at(pixel % SIDE, Math.floor(pixel / SIDE))[1] ?? 0,
    );
    expect(Math.max(...new Set(greens))).toBeLessThan(30);
  }
});

test('undoes thirty steps, and redoes them until something else is drawn', () => {
  const { paper, at } = begin();
  const colour = (step: number) => `#0000${step.toString(16).padStart(2, '0')}`;
  for (let step = 1; step <= 31; step++) paper.cover(colour(step));
  for (let step = 0; step < 35; step++) paper.undo();
  expect(at(0, 0)).toEqual([0, 0, 1, 255]);
  paper.redo();
  expect(at(0, 0)).toEqual([0, 0, 2, 255]);
  draw(paper, {}, [300, 300]);
  paper.redo();
  expect(at(0, 0)).toEqual([0, 0, 2, 255]);
});
