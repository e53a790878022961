import { expect, test, vi } from 'vitest';
import { mkCard } from './card.ts';
import type { MarketItem } from './markets.ts';

class FakeElement {
  className = '';
  children: FakeElement[] = [];
  parent?: FakeElement;
  text = '';
  classList = { contains: () => false };
  set textContent(text: string) {
    this.text = text;
  }
  get textContent(): string {
    return [this.text, ...this.children.map(({ textContent }) => textContent)].join('');
  }
  append(...more: FakeElement[]) {
    for (const child of more) child.parent = this;
    this.children.push(...more);
  }
  querySelector(selector: string) {
    return this.children.find(({ className }) => selector.endsWith(`.${className}`)) ?? null;
  }
  replaceWith(other: FakeElement) {
    this.parent?.children.splice(this.parent.children.indexOf(this), 1, other);
  }
}

vi.mock('./list.ts', () => ({}));
vi.mock('./pictures.ts', () => ({ mkPic: () => new FakeElement(), repaintIfStale() {} }));
vi.mock('./watching.ts', () => ({ mkHeart: () => new FakeElement(), updateHeart() {} }));
vi.mock('./navigation.ts', () => ({ isOnPage: () => false, linkTo: () => new FakeElement() }));

test('a card in the panel offers a purchase as soon as the player may make it', () => {
  vi.stubGlobal('document', { createElement: () => new FakeElement() });
  let text = '🔒 Level 5';
  const buy = (row: FakeElement) => row.append(Object.assign(new FakeElement(), { text }));
  const offer = { name: 'Plot', korl: 0, coin: 900, avax: 0, market: { tag: 'Property', buy } };
  const item = offer as unknown as MarketItem;
  expect(mkCard(item).textContent).toContain('Level 5');
  text = 'Buy 900 ¢';
  expect(mkCard(item).textContent).toMatch(/Buy 900 ¢$/);
});
