/**
 * Detects outdated responses, as repeated requests may be answered late or out of order. `isLatest`: no newer request
 * has started. `isNewest`: no newer response has arrived.
 */
export function requestOrder() {
  let lastRequest = 0;
  let lastAnswer = 0;
  return () => {
    const request = ++lastRequest;
    return {
      isLatest: () => request === lastRequest,
      isNewest() {
        const isNews = request > lastAnswer;
        if (isNews) lastAnswer = request;
        return isNews;
      },
    };
  };
}
