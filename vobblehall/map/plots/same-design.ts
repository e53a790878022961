/** Pictures are cached by record, but each load of the city creates new ones. */
const byRecord = new WeakMap<object, object>();
const byText = new Map<string, object>();
const MAX_CACHED = 2_000;

/** Returns the first record with the same content. */
export function sameDesign<Design extends object>(design: Design): Design {
  const cached = byRecord.get(design);
  if (cached) return cached as Design;
  const text = JSON.stringify(design);
  const first = byText.get(text) ?? design;
  if (byText.size >= MAX_CACHED) byText.clear();
  byText.set(text, first);
  byRecord.set(design, first);
  return first as Design;
}
