import { expect, test, vi } from 'vitest';
import { SPR, sprPage } from '../../../map/pictures/sprites.ts';
import { stylePicture } from './style-picture.ts';

vi.mock('../../../map/pictures/skins.ts', () => ({ skinCv: () => ({ width: 9, height: 9 }) }));
vi.mock('../../../map/pictures/sprites.ts', () => ({ SPR: { m: new Map() }, sprPage: vi.fn() }));
vi.mock('../../garage/vehicles.ts', () => ({}));
vi.mock('../../land/lot-picture.ts', () => ({}));
vi.mock('../looks/dressed.ts', () => ({}));

test('the preview of a building in a skin uses the day picture', () => {
  const surface = { resetTransform() {}, clearRect() {}, drawImage: vi.fn() };
  vi.stubGlobal('document', { createElement: () => ({ getContext: () => surface }) });
  SPR.m.set('ck_family', { p: 3 } as never);
  stylePicture({ code: 'skin_gold', kind: 'skin' } as never, {} as never, { building: null, car: null });
  expect(surface.drawImage).toHaveBeenCalled();
  expect(sprPage).toHaveBeenCalledWith(3, 'd');
});
