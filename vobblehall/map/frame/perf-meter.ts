import type { Slot } from '../../core/slot.ts';
import { ls, lss } from '../../shared/device.ts';
import { el } from '../../shared/elements.ts';
import * as miniMap from '../labels/mini-map.ts';
import * as showing from '../showing.ts';
import { ZEZO } from '../state.ts';
import * as loading from '../sync/loading.ts';
import { cv } from '../view/camera.ts';
import * as layers from './layers.ts';
import { lateFrames } from './pace.ts';

const KEY = 'korl-perf';

/** Calls within a second, with times in milliseconds. */
interface Tally {
  times: number;
  sum: number;
  longest: number;
}

/** Everything that features extend is measured with all its layers. */
const timed = [showing, loading, miniMap, ...Object.values(layers)].flatMap((room) => Object.entries(room));
const tallies = new Map<string, Tally>();
const longTasks: number[] = [];

/** Shows performance figures, from when the page is opened with "perf=1" until it is opened with "perf=0". */
export function install() {
  const parameter = new URLSearchParams(location.search).get('perf');
  if (parameter) lss(KEY, parameter === '1' ? 1 : null);
  if (!ls(KEY, 0)) return;
  for (const [name, layer] of timed) if ('wrap' in layer) time(name, layer as Slot<() => void>);
  if (PerformanceObserver.supportedEntryTypes.includes('longtask'))
    new PerformanceObserver((list) => {
      for (const { duration } of list.getEntries()) longTasks.push(Math.round(duration));
    }).observe({ entryTypes: ['longtask'] });
  watchScreen(performance.now());
  const box = el('pre', 'perf');
  document.body.append(box);
  setInterval(() => {
    box.textContent = report().join('\n');
    tallies.clear();
    longTasks.length = 0;
  }, 1000);
}

function time(name: string, layer: Slot<() => void>) {
  layer.wrap('performance meter', (inner) => (...args) => {
    const began = performance.now();
    try {
      return inner(...args);
    } finally {
      count(name, performance.now() - began);
    }
  });
}

function watchScreen(last: number) {
  requestAnimationFrame((now) => {
    count('screen', now - last);
    watchScreen(now);
  });
}

function count(name: string, duration: number) {
  const { times, sum, longest } = tally(name);
  tallies.set(name, { times: times + 1, sum: sum + duration, longest: Math.max(longest, duration) });
}

function tally(name: string): Tally {
  return tallies.get(name) ?? { times: 0, sum: 0, longest: 0 };
}

function report() {
  const screen = tally('screen');
  const map = tally('zezoDraw');
  const mean = map.times ? (map.sum / map.times).toFixed(1) : '-';
  const canvas = cv();
  const sharpness = canvas ? canvas.width / (canvas.clientWidth || 1) : 0;
  const light = `${ZEZO.lq ? 'on' : 'off'}${ZEZO.lqLock ? ' (locked)' : ''}`;
  const last = longTasks.slice(-6).join(', ');
  const parts = [...tallies].filter(([name]) => name !== 'screen' && name !== 'zezoDraw');
  const { hardwareConcurrency, deviceMemory } = navigator as Navigator & { deviceMemory?: number };
  return [
    'KORL Zezo perf (screenshot this)',
    `screen fps ${screen.times} · slowest frame ${Math.round(screen.longest)} ms`,
    `map draw ${mean} ms avg · ${Math.round(map.longest)} ms max · ${map.times} draws/s`,
    `zoom ${ZEZO.zoom.toFixed(2)} · lq ${light} · dpr ${sharpness.toFixed(2)} · canvas ${canvas ? `${canvas.width}x${canvas.height}` : '-'} · gpu ${lateFrames}`,
    `long tasks ${longTasks.length}${last && ` (${last} ms)`}`,
    ...parts
      .sort(([, one], [, other]) => other.sum - one.sum)
      .slice(0, 10)
      .map(([name, { sum, times }]) => `  ${name} ${sum.toFixed(1)} ms/s (${times}x)`),
    `agent ${browser()} · cores ${hardwareConcurrency || '?'} · mem ${deviceMemory ?? '?'}`,
  ];
}

function browser() {
  const { userAgent } = navigator;
  const safari = /Version\/[\d.]+/.exec(userAgent);
  return /(Chrome|Firefox)\/\d+/.exec(userAgent)?.[0] ?? (safari ? `${safari[0]} Safari` : userAgent);
}
