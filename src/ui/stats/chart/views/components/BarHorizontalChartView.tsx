import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Colors } from '../../../../theme/Colors';
import { Styles } from '../../../../theme/Styles';
import type { BarItem } from '../../ChartItem';
import { shareOfMost } from './shareOfMost';

/** A chart with horizontal bars. The label of each bar is above it. */
export const BarHorizontalChartView = observer(function BarHorizontalChartView({
  data,
}: {
  data: readonly BarItem[];
}) {
  return (
    <View style={styles.container}>
      {data.map((item) => (
        <BarHorizontalView key={item.label} data={item} width={shareOfMost(item, data)} />
      ))}
    </View>
  );
});

interface BarHorizontalViewProps {
  readonly data: BarItem;
  /** Length of the bar, in percent of the row. */
  readonly width: number;
}

const BarHorizontalView = observer(function BarHorizontalView({ data, width }: BarHorizontalViewProps) {
  const { label, value, color, valueB = 0, colorB } = data;
  const { font_14 } = Styles.fonts;
  return (
    <View>
      <View style={styles.texts}>
        <Text style={[styles.label, font_14]}>{label}</Text>
        <Text style={[styles.value, font_14]}>{value}</Text>
      </View>
      <View style={[styles.bar, { width: `${width}%`, backgroundColor: color }]}>
        {valueB > 0 && (
          <View style={[styles.part, { width: `${(100 * valueB) / value}%`, backgroundColor: colorB }]} />
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { width: '100%', gap: 14 },
  texts: { flexDirection: 'row', justifyContent: 'space-between', marginBottom: 4 },
  label: { color: Colors.text },
  value: { color: Colors.secondary },
  bar: {
    height: 10,
    minWidth: 4,
    borderTopRightRadius: 4,
    borderBottomRightRadius: 4,
    overflow: 'hidden',
    alignItems: 'flex-end',
  },
  part: { height: '100%', borderLeftWidth: 1, borderLeftColor: 'white' },
});
