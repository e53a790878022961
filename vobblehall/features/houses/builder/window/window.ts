import type { BuilderMode } from '../mode.ts';

export function openWindow(_mode: BuilderMode) {}
