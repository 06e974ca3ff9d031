type EventSink = (name: string, params: Readonly<Record<string, unknown>>) => void;

let sink: EventSink = () => {};

/** Reports an event to the analytics service. Does nothing until `setEventSink` has been called. */
export const logEvent: EventSink = (name, params) => sink(name, params);

export function setEventSink(next: EventSink): void {
  sink = next;
}
