import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { UIButton } from '../../components/UIButton';
import { PanelContainer } from '../../dialog/views/PanelContainer';
import { TwoButtonView } from '../../dialog/views/TwoButtonView';
import type { QuestControls } from './QuestControls';

interface QuestControlsViewProps {
  readonly table: { readonly controls: QuestControls | undefined };
}

/** The panel below the cards of a quest: how it stands, and what to do about it. */
export const QuestControlsView = observer(function QuestControlsView({ table }: QuestControlsViewProps) {
  if (!table.controls) return null;
  const { header, left, right } = table.controls;
  return (
    <PanelContainer title={header}>
      {left ? (
        <TwoButtonView
          leftLabel={left.label}
          rightLabel={right.label}
          isLeftEnabled={left.isEnabled}
          isRightEnabled={right.isEnabled}
          isSingleUse={false}
          onLeftTap={left.onPress}
          onRightTap={right.onPress}
        />
      ) : (
        <View style={styles.single}>
          <UIButton title={right.label} style="LIGHT" onPress={right.onPress} />
        </View>
      )}
    </PanelContainer>
  );
});

const styles = StyleSheet.create({ single: { alignSelf: 'center', width: 240 } });
