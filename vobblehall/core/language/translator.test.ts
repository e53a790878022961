import { expect, test } from 'vitest';
import { translator } from './translator.ts';

const texts = {
  Home: 'Inicio',
  Collect: 'Cobrar',
  Cloudy: 'Nublado',
  'Lemonade Stand': 'Puesto de limonada',
  'Build {}?': '¿Construir {}?',
  'Build {} for # ¢?': '¿Construir {} por # ¢?',
  'Level #: you can own # plots now.': 'Nivel #: ya puedes tener # parcelas.',
  '{@} district': 'Distrito {@}',
  'Build your empire.': 'Levanta tu imperio.',
  'take your daily reward': 'recoge tu premio',
  'Ready in {}': 'Listo en {}',
  '#h #m': '# h # min',
  Thu: 'jue.',
  'Show {} ##': 'Ver {} n.º ##',
  'Offer sent to {@}': 'Oferta para {@}',
  'live, laugh and build': 'vive y construye',
  'work a job': 'trabaja',
  '(clan discount)': '(descuento de clan)',
};

test.each([
  ['🏠 Home', '🏠 Inicio'],
  ['Home ›', 'Inicio ›'],
  [' (clan discount)', ' (descuento de clan)'],
  ['Level 3: you can own 1,200 plots now.', 'Nivel 3: ya puedes tener 1.200 parcelas.'],
  ['Build a Lemonade Stand for 5,000 ¢?', '¿Construir Puesto de limonada por 5.000 ¢?'],
  ['Ready in 24 Dec 2026', 'Listo en 24 dic 2026'],
  ['Thu 24 Dec, 13:00', 'jue. 24 dic 13:00'],
  ['Show Lemonade Stand #5', 'Ver Puesto de limonada n.º 5'],
  ['Offer sent to @ann. Build your empire.', 'Oferta para @ann. Levanta tu imperio.'],
  ['5,000 ¢, Lemonade Stand', '5.000 ¢, Puesto de limonada'],
  ['Home district', 'Distrito Home'],
  ['1,380 ¢ · Collect', '1.380 ¢ · Cobrar'],
  ['09:57 PM · ☁️ Cloudy · 5°C', '09:57 PM · ☁️ Nublado · 5°C'],
  ['Build your empire. Nobody knows this one.', 'Levanta tu imperio. Nobody knows this one.'],
  ['Work a job.', 'Trabaja.'],
  ['Build your empire. Lemonade Stand.', 'Levanta tu imperio. Puesto de limonada.'],
  ['Home\n\nWork a job.', 'Inicio\n\nTrabaja.'],
  ['Ready in 3h 12m', 'Listo en 3 h 12 min'],
  ['Ready in 1,500 ¢', 'Listo en 1.500 ¢'],
  ['Ready in 3h 12m. Build your empire.', 'Listo en 3 h 12 min. Levanta tu imperio.'],
  [
    'Take your daily reward, live, laugh and build and work a job.',
    'Recoge tu premio, vive y construye y trabaja.',
  ],
  ['Take your daily reward and read a book.', 'Take your daily reward and read a book.'],
  ['@Home', '@Home'],
  ['1.5 of 1.2M, plot 12,34, @ann1,500', '1,5 of 1,2M, plot 12,34, @ann1,500'],
  ['constructor', 'constructor'],
])('%s', (english, spanish) => {
  expect(translator('es', texts)(english)).toBe(spanish);
});
