import { expect, test, vi } from 'vitest';
import { zezoPanel } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { V3P } from '../../panel/screens.ts';
import { install, mayAppear } from './late-content.ts';

class Part extends EventTarget {
  closest = (selector: string) => (selector === '.cbody' ? this : null);
}

test('late content waits on Home, but not on the next screen', () => {
  const page = new Part();
  vi.stubGlobal('window', page);
  vi.stubGlobal('document', new EventTarget());
  vi.stubGlobal('Element', Part);
  const built: boolean[] = [];
  zezoPanel.after('tabs', () => built.push(mayAppear('a tab')));
  install();
  V3P.agents = () => {};
  ZEZO.tabv = 'emp';
  page.dispatchEvent(new Event('pointerdown'));
  zezoPanel();
  ZEZO.tabv = 'agents';
  zezoPanel();
  expect(built).toEqual([false, true]);
});
