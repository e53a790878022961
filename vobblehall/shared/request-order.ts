/**
 * Detects outdated responses, as repeated requests may be answered late or out of order. `isLatest`: no newer request
 * has started. `isNews`: no newer response has arrived.
 */
export function requestOrder() {
  let asked = 0;
  let taken = 0;
  return () => {
    const question = ++asked;
    return {
      isLatest: () => question === asked,
      isNews() {
        const isNews = question > taken;
        if (isNews) taken = question;
        return isNews;
      },
    };
  };
}
