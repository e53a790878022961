import type { Tool } from '../painting/tool-row.ts';

export const TOOLS: Tool[] = [
  { value: 'pen', icon: '✏️', name: 'Pen', key: 'P' },
  { value: 'brush', icon: '🖌️', name: 'Brush', key: 'B' },
  { value: 'line', icon: '📏', name: 'Line', key: 'L' },
  { value: 'rect', icon: '▭', name: 'Box', key: 'R' },
  { value: 'ellipse', icon: '◯', name: 'Circle', key: 'C' },
  { value: 'fill', icon: '🪣', name: 'Fill', key: 'F' },
  { value: 'erase', icon: '🧽', name: 'Eraser', key: 'E' },
  { value: 'pick', icon: '💧', name: 'Pick colour', key: 'I' },
];

const SWATCHES = [
  ['#000000', 'Black'],
  ['#ffffff', 'White'],
  ['#7a7a85', 'Grey'],
  ['#e84142', 'Red'],
  ['#ff8a3d', 'Orange'],
  ['#f5c542', 'Yellow'],
  ['#ffe680', 'Light yellow'],
  ['#2fae5b', 'Green'],
  ['#7bd37a', 'Light green'],
  ['#1f8fff', 'Blue'],
  ['#7fd1ff', 'Light blue'],
  ['#3b3fbf', 'Dark blue'],
  ['#8a5cf0', 'Purple'],
  ['#ff7ab6', 'Pink'],
  ['#8a5a35', 'Brown'],
  ['#d9b38c', 'Light brown'],
  ['#0f3d2e', 'Dark green'],
  ['#2a0a10', 'Dark red'],
] as const;

export const COLOURS = SWATCHES.map(([colour, name]) => [colour as string, name, colour] as const);
