import { area, curveMonotoneX, line } from 'd3-shape';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Drawing } from '../../../../../platform/Drawing';
import { Colors } from '../../../../theme/Colors';
import { Styles } from '../../../../theme/Styles';

interface LineChartViewProps {
  readonly values: readonly number[];
  /**
   * The labels of the horizontal axis. They are spread evenly, even if there are fewer labels than values.
   */
  readonly labels: readonly string[];
}

const HEIGHT = 200;
const LABEL_WIDTH = 40;
const LABEL_HEIGHT = 20;
const TOP = 8;
/** Room for the right half of the last label, in points. */
const RIGHT = 12;

/** A chart with a smooth curve. Its vertical axis always includes 0. */
export const LineChartView = observer(function LineChartView({ values, labels }: LineChartViewProps) {
  const [width, setWidth] = useState(0);
  const { font_10 } = Styles.fonts;
  const ticks = listTicks(Math.min(...values), Math.max(...values));
  const bottom = HEIGHT - LABEL_HEIGHT;
  const spread = (count: number) => (index: number) =>
    LABEL_WIDTH + (index * (width - LABEL_WIDTH - RIGHT)) / Math.max(count - 1, 1);
  const toX = spread(values.length);
  const toLabelX = spread(labels.length);
  const [lowest, highest] = [ticks[0]!, ticks.at(-1)!];
  const toY = (value: number) => bottom - ((value - lowest) / (highest - lowest)) * (bottom - TOP);

  return (
    <View
      style={styles.container}
      onLayout={({ nativeEvent }) => setWidth(Math.ceil(nativeEvent.layout.width))}
    >
      <Drawing
        width={width}
        height={HEIGHT}
        shapes={[
          ...ticks.map((tick) => ({
            path: `M${LABEL_WIDTH},${toY(tick)}H${width - RIGHT}`,
            line: Colors.hairline,
            lineWidth: 0.5,
          })),
          { path: drawArea(values, toX, toY), fill: Styles.withOpacity(Colors.accent, 0.15) },
          { path: drawLine(values, toX, toY), line: Colors.accent, lineWidth: 2.5 },
        ]}
      />
      {ticks.map((tick) => (
        <Text key={tick} style={[styles.tick, font_10, { top: toY(tick) - 7 }]}>
          {tick}
        </Text>
      ))}
      {labels.map((label, index) => (
        <Text key={label} style={[styles.label, font_10, { left: toLabelX(index) - LABEL_WIDTH / 2 }]}>
          {label}
        </Text>
      ))}
    </View>
  );
});

type Place = (value: number) => number;

const drawLine = (values: readonly number[], toX: Place, toY: Place): string =>
  line<number>((_, index) => toX(index), toY).curve(curveMonotoneX)(values) ?? '';

const drawArea = (values: readonly number[], toX: Place, toY: Place): string =>
  area<number>((_, index) => toX(index), toY(0), toY).curve(curveMonotoneX)(values) ?? '';

/** Returns round numbers for an axis that includes 0 and all values. */
export function listTicks(least: number, most: number): readonly number[] {
  const rough = Math.max((most - Math.min(least, 0)) / 4, 1);
  const power = 10 ** Math.floor(Math.log10(rough));
  const step = [1, 2, 5, 10].map((factor) => factor * power).find((size) => size >= rough)!;
  const first = Math.min(Math.floor(least / step), 0);
  const last = Math.max(Math.ceil(most / step), first + 1);
  return Array.from({ length: last - first + 1 }, (_, index) => (first + index) * step);
}

const styles = StyleSheet.create({
  container: { width: '100%', height: HEIGHT },
  tick: { position: 'absolute', left: 0, width: LABEL_WIDTH - 6, textAlign: 'right', color: Colors.muted },
  label: {
    position: 'absolute',
    bottom: 0,
    width: LABEL_WIDTH,
    textAlign: 'center',
    color: Colors.muted,
  },
});
