/**
 * Detects outdated responses, as repeated requests may be answered late or out of order. `isLatest`: no newer request
 * has started. `isNews`: no newer response has arrived.
 */
export function requestOrder() {
  let lastRequest = 0;
  let lastAnswer = 0;
  return () => {
    const question = ++lastRequest;
    return {
      isLatest: () => question === lastRequest,
      isNews() {
        const isNews = question > lastAnswer;
        if (isNews) lastAnswer = question;
        return isNews;
      },
    };
  };
}
