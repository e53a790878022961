/*
 * Plays a whole golf round with a faked canvas, clock and button row. The first submission fails,
 * and pressing the retry button must send the round again and show the reward.
 */
import { expect, test, vi } from 'vitest';
import { MAX_STROKES } from '../../../../records/leisure/golf.ts';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('a round can be sent again after the connection has failed', async () => {
  // Taken from the front: the first call gets the error, the second the reward.
  const answers: unknown[] = [new Error('no_network'), { coins: 300, strokes: MAX_STROKES }];
  const { calls } = await openCity({ player: '@anna', answers: { empire_golf: () => answers.shift() } });
  const canvas = { clientWidth: 640, setPointerCapture() {} } as unknown as HTMLCanvasElement;
  const said: string[] = [];
  const presses: (() => void)[] = [];
  let draw = () => {};
  const scene = { classList: { add() {} } };
  // Emptying the list along with the row leaves only buttons made since the last clearing.
  const buttons = { replaceChildren: () => presses.splice(0) };
  vi.doMock('./game-box.ts', () => ({
    gameBox: () => ({ box: {}, scene, buttons, say: (text: string) => said.push(text) }),
  }));
  vi.doMock('../play-window.ts', () => ({
    movingPicture(_: unknown, paint: () => void) {
      draw = paint;
      return canvas;
    },
  }));
  vi.doMock('./green.ts', () => ({ drawGreen() {}, WIDTH: 640 }));
  vi.doMock('../../../panel/kit.ts', async (original) => ({
    ...(await original<object>()),
    v3Btn: (_: unknown, _text: string, press: () => void) => presses.push(press),
  }));
  // Imported only now, because vi.doMock is not hoisted and affects later imports only.
  const { golfRound } = await import('./golf-round.ts');
  golfRound('2026-01-01');

  const clock = vi.spyOn(performance, 'now');
  // Each stroke is a pull of [-10, 0], since the scale is 640 / 640. The clock then jumps by 90
  // seconds, so a single draw lets the ball roll to rest.
  for (let stroke = 1; stroke <= MAX_STROKES; stroke++) {
    canvas.onpointerdown?.({ pointerId: 1, clientX: 0, clientY: 0 } as PointerEvent);
    canvas.onpointermove?.({ clientX: 10, clientY: 0 } as PointerEvent);
    clock.mockReturnValue(stroke * 1e5);
    canvas.onpointerup?.({} as PointerEvent);
    clock.mockReturnValue((stroke + 0.9) * 1e5);
    draw();
  }
  clock.mockRestore();
  await vi.waitFor(() => expect(presses).toHaveLength(1));
  presses[0]?.();
  await vi.waitFor(() => expect(said.at(-1)).toContain('300'));
  expect(calls.filter((name) => name === 'empire_golf')).toHaveLength(2);
});
