import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { UIButton } from '../../components/UIButton';
import { PanelContainer } from '../../dialog/views/PanelContainer';
import { DisplayModel } from '../../display/DisplayModel';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import type { QuestControls } from './QuestControls';

interface QuestControlsViewProps {
  readonly table: { readonly controls: QuestControls | undefined };
  /** Called with the panel's height, in points. */
  readonly onHeight: (height: number) => void;
}

/** The panel below the table of a quest, with the outcome of the deal or the steps of the solution. */
export const QuestControlsView = observer(function QuestControlsView({
  table,
  onHeight,
}: QuestControlsViewProps) {
  if (!table.controls) return null;
  const { header, text, isSteady, buttons } = table.controls;
  const isWide = DisplayModel.isLandscape;
  return (
    <View onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}>
      <PanelContainer isFlat>
        <View style={isWide && styles.row} aria-label={header}>
          <View
            style={[
              styles.texts,
              isWide && styles.beside,
              isSteady && (isWide ? styles.steadyFlat : styles.steady),
            ]}
            aria-live="polite"
          >
            {(!isSteady || !text) && (
              <Text role="heading" style={[styles.header, Styles.fonts.font_16]}>
                {header}
              </Text>
            )}
            {!!text &&
              text.split('\n\n').map((paragraph) => (
                <Text key={paragraph} style={[styles.text, Styles.fonts.font_12]}>
                  {paragraph}
                </Text>
              ))}
          </View>
          <View style={[styles.buttons, isWide && styles.buttonsBeside]}>
            {buttons.map(({ label, isEnabled, onPress }) => (
              <View key={label} style={styles.button}>
                <UIButton title={label} style="LIGHT" isEnabled={isEnabled} onPress={onPress} />
              </View>
            ))}
          </View>
        </View>
      </PanelContainer>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { justifyContent: 'center', gap: 4, paddingHorizontal: 6, paddingBottom: 8 },
  beside: { flex: 1, paddingBottom: 0 },
  steady: { minHeight: 92 },
  steadyFlat: { minHeight: 56 },
  header: { color: Colors.secondary, textAlign: 'center' },
  text: { color: Colors.text, textAlign: 'center', lineHeight: 16 },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 8 },
  buttonsBeside: { width: 320 },
  button: { flexGrow: 1, flexBasis: 0, maxWidth: 320 },
});
