import { type CSSProperties, useState } from 'react';

interface SliderProps {
  readonly label: string;
  /** The name of each value, for screen readers. */
  readonly values: readonly string[];
  readonly index: number;
  readonly onChange: (index: number) => void;
  readonly isVertical?: boolean;
}

/**
 * An invisible slider for people who use a keyboard or a screen reader. It lies over a control that is
 * normally dragged, and lets touches through to it.
 */
export function Slider({ label, values, index, onChange, isVertical = false }: SliderProps) {
  const [isFocused, setFocused] = useState(false);
  return (
    <div style={isFocused ? { ...place, ...ring } : place}>
      <input
        type="range"
        min={0}
        max={values.length - 1}
        value={index}
        aria-label={label}
        aria-valuetext={values[index]}
        aria-orientation={isVertical ? 'vertical' : 'horizontal'}
        onChange={(event) => onChange(event.currentTarget.valueAsNumber)}
        onFocus={(event) => setFocused(event.currentTarget.matches(':focus-visible'))}
        onBlur={() => setFocused(false)}
        style={unseen}
      />
    </div>
  );
}

const place: CSSProperties = { position: 'absolute', inset: 0, pointerEvents: 'none', borderRadius: 8 };
const ring: CSSProperties = { outline: '3px solid #42a5f5', outlineOffset: -3 };
const unseen: CSSProperties = { position: 'absolute', inset: 0, margin: 0, opacity: 0 };
