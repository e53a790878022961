import type { StockPrice } from '../../../../records/money/stock-exchange.ts';
import { sgn } from '../../../shared/format.ts';

const SVG = 'http://www.w3.org/2000/svg';
const WIDTH = 100;
const HEIGHT = 30;

/** Draws the prices since the last close, which is a dashed line. */
export function priceLine({ p, prev, day }: Pick<StockPrice, 'p' | 'prev' | 'day'>) {
  const prices = [...(prev ? [prev] : []), ...day, p];
  const [low, high] = [Math.min(...prices), Math.max(...prices)];
  const yOf = (price: number) =>
    high > low ? 2 + ((HEIGHT - 4) * (high - price)) / (high - low) : HEIGHT / 2;
  const points = prices.map(
    (price, index) => `${(WIDTH * index) / (prices.length - 1)},${yOf(price).toFixed(1)}`,
  );
  const chart = document.createElementNS(SVG, 'svg');
  chart.setAttribute('viewBox', `0 0 ${WIDTH} ${HEIGHT}`);
  chart.setAttribute('preserveAspectRatio', 'none');
  chart.setAttribute('class', `cline ${sgn(p - (prev ?? prices[0] ?? p))}`);
  chart.ariaHidden = 'true';
  const add = (name: string, attribute: string, value: string) => {
    const shape = document.createElementNS(SVG, name);
    shape.setAttribute(attribute, value);
    chart.append(shape);
  };
  add('polygon', 'points', `0,${HEIGHT} ${points.join(' ')} ${WIDTH},${HEIGHT}`);
  if (prev) add('path', 'd', `M0 ${yOf(prev)}H${WIDTH}`);
  add('polyline', 'points', points.join(' '));
  return chart;
}
